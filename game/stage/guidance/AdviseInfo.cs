namespace Varnok;

/// <summary>What the piece in a cell can do: what it would match if it were swapped with each neighbour, or go off as a bomb.</summary>
public class AdviseInfo
{
    /// <summary>It can be set off where it lies; the results mean nothing then.</summary>
    public bool IsBomb;
    public MatchTestResult Top, Right, Bottom, Left;

    public bool HasMove => IsBomb || Top.Success || Right.Success || Bottom.Success || Left.Success;
}
