namespace Varnok;

public partial class Match
{
    // One of each for every match, used again and again.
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

    /// <summary>Nobody is waited for any more.</summary>
    public class Prepared : MatchMessageBase;

    /// <summary>The group of the match has come to offer something better.</summary>
    public class BetterResultFound : MatchMessageBase
    {
        public MatchTestResult MatchTestResult;
    }

    public class DestroyCell : MatchMessageBase
    {
        public PointI Cell;
    }

    /// <summary>The pieces begin to vanish.</summary>
    public class MatchBegin : MatchMessageBase;

    /// <summary>All are gone.</summary>
    public class Complete : MatchMessageBase;
    public class Canceled : MatchMessageBase;

    void Dispatch(MatchMessageBase msg)
    {
        msg.Match = this;
        msg.Dispatch();
    }
}
