namespace Varnok;

/// <summary>The butterfly hunt with its ranking.</summary>
public class ButterflyCollectingEventModule : Module
{
    /// <summary>Adds the butterflies of a won main stage to the hunt.</summary>
    public class AddButterflyQuery : QueryBase
    {
        public int Count;
    }

    /// <summary>No hunt is scheduled yet.</summary>
    public bool IsEventInProgress() => false;
    public bool IsEventActivated => false;
    public TimeSpan RemainTime => TimeSpan.Zero;

    /// <summary>Shows how the hunt begins or has ended; succeeds when something was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        public bool Manual, FinishOnly;
    }
}
