namespace Varnok;

/// <summary>The special costume event.</summary>
public class SpecialCostumeEventModule : Module
{
    /// <summary>Opens the event's dialog if it is due; succeeds when it was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        public bool FinishOnly, UpdateOnly, FromMenu;
    }

    /// <summary>None is scheduled yet.</summary>
    public bool IsEventOn() => false;
    public TimeSpan GetRemainTime() => TimeSpan.Zero;
}
