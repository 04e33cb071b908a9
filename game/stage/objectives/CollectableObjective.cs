namespace Varnok;

/// <summary>An objective whose pieces fly to the panel; only their arrival counts.</summary>
public abstract class CollectableObjective : Objective
{
    /// <summary>With the pieces in flight the objective is met.</summary>
    public class CompleteReserved : MessageBase;

    public int ObjectiveCount { get; protected set; }
    public int CollectedCount { get; protected set; }

    /// <summary>The piece will fly, so it shows no destruction.</summary>
    public virtual bool IsCollectingTile(Tile tile) => false;

    public bool IsCollecting() => false;
}
