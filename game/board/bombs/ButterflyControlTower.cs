namespace Varnok;

/// <summary>Tells butterflies where to fly.</summary>
public class ButterflyControlTower : ResettableEntity
{
    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
