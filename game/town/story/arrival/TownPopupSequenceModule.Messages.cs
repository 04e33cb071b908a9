namespace Varnok;

public partial class TownPopupSequenceModule
{
    /// <summary>The steps of an arrival, in their order.</summary>
    public enum Sequence
    {
        None,
        Tutorials,
        Popups,
        ComebackReward,
        ChangeSeasonCoin,
        CheckAttendance,
        InfiniteHeart,
        SeasonEvents,
        Offers,
        RegularEvents,
        FacebookSuggest,
        Evaluation,
        BuyHeart,
        TodoList,
        End,
    }

    /// <summary>Sent when the arrival goes on to another step.</summary>
    public class CurrentSequence : MessageBase
    {
        public Sequence Sequence;
    }

    /// <summary>Sent when all pop-ups are over and the menu comes back.</summary>
    public class Finished : MessageBase;

    /// <summary>Ends the pop-ups of this visit and leaves the menu hidden, because a stage is about to begin.</summary>
    public class ForceBreak : MessageBase;

    /// <summary>Keeps further pop-ups from opening until <see cref="ForceWaitEnd"/>.</summary>
    public class ForceWaitBegin : MessageBase;

    public class ForceWaitEnd : MessageBase;
}
