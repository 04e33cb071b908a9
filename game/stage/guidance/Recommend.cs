namespace Varnok;

/// <summary>The glow of a hint on one cell.</summary>
public class Recommend : PoolableEntity
{
    public void Show(PointI cell) { }
    public void Stop() { }
    public void SetAlpha(float alpha) { }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
