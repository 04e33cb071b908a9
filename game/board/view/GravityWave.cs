namespace Varnok;

/// <summary>A ripple over the resting board that shows where pieces fall.</summary>
public class GravityWave : ResettableEntity
{
    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
