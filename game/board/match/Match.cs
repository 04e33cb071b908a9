namespace Varnok;

/// <summary>Pieces that have found each other.</summary>
public class Match : PoolableEntity<MatchTestResult>
{
    public abstract class MatchMessageBase : MessageBase
    {
        public Match Match = null!;
    }

    public class Setuped : MatchMessageBase;
    public class CleaningUp : MatchMessageBase;
    public class Prepared : MatchMessageBase;

    public class BetterResultFound : MatchMessageBase
    {
        public MatchTestResult MatchTestResult;
    }

    public class DestroyCell : MatchMessageBase
    {
        public PointI Cell;
    }

    public class MatchBegin : MatchMessageBase;
    public class Complete : MatchMessageBase;
    public class Canceled : MatchMessageBase;

    public MatchTestResult Result { get; private set; }
    public BombType BombType => Result.BombType;

    protected override bool OnSetup(MatchTestResult result) => true;
    protected override void OnCleanup() { }
}
