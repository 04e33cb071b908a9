namespace Varnok;

/// <summary>The cell plates and their rim.</summary>
public class Board : ResettableEntity
{
    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
