namespace Varnok;

/// <summary>Brings a present into some plays.</summary>
public class GiftBox : ResettableEntity
{
    public class DespawnRequest : RequestBase;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
