namespace Varnok;

/// <summary>The region's picture behind, around and over the board.</summary>
public class Frame : ResettableEntity
{
    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
