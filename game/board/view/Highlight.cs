namespace Varnok;

/// <summary>A glow on one cell. Take a fresh one from the pool for each; it returns by itself.</summary>
public class Highlight : PoolableEntity
{
    public void Show(PointI cell, float fadeInInterval, float waitInterval, float fadeOutInterval, float delay) { }

    /// <summary>Stays until it is stopped.</summary>
    public void ShowKeep(PointI cell, float fadeInInterval, float delay) { }

    /// <summary>Back to the pool when it has faded.</summary>
    public void Stop(float fadeOutInterval) => Cleanup();

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
