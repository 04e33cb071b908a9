namespace Varnok;

/// <summary>Counts turns: a move and all that the board does until it rests.</summary>
public class TurnCounter : ResettableEntity
{
    public enum TurnStartType { Swap, CombineBomb, Burst }

    public enum TurnEndType { Stable, StartNextTurn }

    public class TurnStart : MessageBase
    {
        public TurnStartType TurnStartType;
        public List<PointI> TriggerPointList = [];
    }

    public class TurnEnd : MessageBase
    {
        public TurnEndType TurnEndType;
        public List<PointI> TriggerPointList = [];
    }

    public int CurrentTurn { get; private set; }

    protected override bool OnSetup()
    {
        CurrentTurn = 0;
        return true;
    }

    protected override void OnCleanup() { }
}
