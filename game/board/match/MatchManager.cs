namespace Varnok;

/// <summary>Turns found matches into running ones, and leaves the bombs that they earn.</summary>
public class MatchManager : ResettableEntity
{
    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
