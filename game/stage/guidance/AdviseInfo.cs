namespace Varnok;

/// <summary>The moves of the piece in a cell: the match that each swap with a neighbour would make, or that it is a bomb.</summary>
public class AdviseInfo
{
    /// <summary>Whether the piece is a bomb that can be set off in its place; the four results are then unused.</summary>
    public bool IsBomb;
    public MatchTestResult Top, Right, Bottom, Left;

    public bool HasMove => IsBomb || Top.Success || Right.Success || Bottom.Success || Left.Success;
}
