namespace Varnok;

/// <summary>Counts the turns. A turn is a move with everything that happens on the board until it rests.</summary>
public class TurnCounter : ResettableEntity
{
    readonly TurnStart turnStart = new();
    readonly TurnEnd turnEnd = new();
    bool isTurnStarted;

    public enum TurnStartType { Swap, CombineBomb, Burst }

    /// <summary>Why a turn has ended: the board rests, or the player has already made the next move.</summary>
    public enum TurnEndType { Stable, StartNextTurn }

    // Both messages are reused for the next turn, so handlers must not keep them.

    public class TurnStart : MessageBase
    {
        public readonly List<PointI> TriggerPointList = [];
        public TurnStartType TurnStartType;
    }

    public class TurnEnd : MessageBase
    {
        /// <summary>The cells of the next move, when it has ended this turn early; otherwise empty.</summary>
        public readonly List<PointI> TriggerPointList = [];
        public TurnEndType TurnEndType;
    }

    /// <summary>The number of turns that have begun in this stage.</summary>
    public int CurrentTurn { get; private set; }

    protected override bool OnSetup()
    {
        (CurrentTurn, isTurnStarted) = (0, false);
        return true;
    }

    protected override void OnCleanup()
    {
        turnStart.TriggerPointList.Clear();
        turnEnd.TriggerPointList.Clear();
    }

    void StartTurn(TurnStartType type, params ReadOnlySpan<PointI> cells)
    {
        EndTurn(TurnEndType.StartNextTurn, cells);
        turnStart.TriggerPointList.Clear();
        turnStart.TriggerPointList.AddRange(cells);
        turnStart.TurnStartType = type;
        isTurnStarted = true;
        CurrentTurn++;
        turnStart.Dispatch();
    }

    void EndTurn(TurnEndType type, params ReadOnlySpan<PointI> cells)
    {
        if (!isTurnStarted) return;
        isTurnStarted = false;
        turnEnd.TriggerPointList.Clear();
        turnEnd.TriggerPointList.AddRange(cells);
        turnEnd.TurnEndType = type;
        turnEnd.Dispatch();
    }

    [Handler]
    void Handler(Judge.Swapped msg)
    {
        if (!msg.IsDevMode) StartTurn(TurnStartType.Swap, msg.To, msg.From);
    }

    [Handler] void Handler(Judge.CombineBomb msg) => StartTurn(TurnStartType.CombineBomb, msg.Tile.Cell, msg.Other.Cell);
    [Handler] void Handler(Judge.Burst msg) => StartTurn(TurnStartType.Burst, msg.Pos);
    [Handler] void Handler(Stage.Stabled msg) => EndTurn(TurnEndType.Stable);
}
