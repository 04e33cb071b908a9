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

    /// <summary>The arrival goes on to another step.</summary>
    public class CurrentSequence : MessageBase
    {
        public Sequence Sequence;
    }

    /// <summary>All pop-ups are over, and the menu comes back.</summary>
    public class Finished : MessageBase;

    /// <summary>Ends the pop-ups of this visit where they are, with the menu hidden: a stage is about to begin.</summary>
    public class ForceBreak : MessageBase;

    /// <summary>No further pop-up opens until <see cref="ForceWaitEnd"/>.</summary>
    public class ForceWaitBegin : MessageBase;

    public class ForceWaitEnd : MessageBase;
}
