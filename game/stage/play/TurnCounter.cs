namespace Varnok;

/// <summary>Counts turns: a move and all that the board does until it rests.</summary>
public class TurnCounter : ResettableEntity
{
    readonly TurnStart turnStart = new();
    readonly TurnEnd turnEnd = new();
    bool isTurnStarted;

    public enum TurnStartType { Swap, CombineBomb, Burst }

    /// <summary>The board rests, or the player was faster.</summary>
    public enum TurnEndType { Stable, StartNextTurn }

    // Both are used again for the next turn: handlers keep nothing of them.

    public class TurnStart : MessageBase
    {
        public readonly List<PointI> TriggerPointList = [];
        public TurnStartType TurnStartType;
    }

    public class TurnEnd : MessageBase
    {
        /// <summary>Of the move that came too early.</summary>
        public readonly List<PointI> TriggerPointList = [];
        public TurnEndType TurnEndType;
    }

    /// <summary>Turns begun in this play.</summary>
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
