namespace Varnok;

public partial class Match
{
    // Each match sends the same message objects again and again, so handlers must not keep them.
    readonly Setuped setupedMsg = new();
    readonly CleaningUp cleaningUpMsg = new();
    readonly Prepared preparedMsg = new();
    readonly BetterResultFound betterResultFoundMsg = new();
    readonly DestroyCell destroyCellMsg = new();
    readonly MatchBegin matchBeginMsg = new();
    readonly Complete completeMsg = new();
    readonly Canceled canceledMsg = new();

    public abstract class MatchMessageBase : MessageBase
    {
        public Match Match = null!;
    }

    public class Setuped : MatchMessageBase;
    public class CleaningUp : MatchMessageBase;

    /// <summary>Sent when the match no longer waits for pieces that could make it larger.</summary>
    public class Prepared : MatchMessageBase;

    /// <summary>Sent when the pieces around the match have meanwhile formed a better one.</summary>
    public class BetterResultFound : MatchMessageBase
    {
        public MatchTestResult MatchTestResult;
    }

    public class DestroyCell : MatchMessageBase
    {
        public PointI Cell;
    }

    /// <summary>Sent when the pieces begin to vanish.</summary>
    public class MatchBegin : MatchMessageBase;

    /// <summary>Sent when all pieces of the match are gone.</summary>
    public class Complete : MatchMessageBase;
    public class Canceled : MatchMessageBase;

    void Dispatch(MatchMessageBase msg)
    {
        msg.Match = this;
        msg.Dispatch();
    }
}
