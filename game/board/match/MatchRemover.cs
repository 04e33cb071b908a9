namespace Varnok;

/// <summary>Takes ready matches off a shuffled board.</summary>
public abstract class MatchRemover : ResettableEntity
{
    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}

public class SwapMatchRemover : MatchRemover;
