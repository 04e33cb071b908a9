namespace Varnok;

/// <summary>Starts bombs for bombs.</summary>
public class BombSpawner : ResettableEntity
{
    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
