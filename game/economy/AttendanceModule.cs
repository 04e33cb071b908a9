namespace Varnok;

/// <summary>Daily rewards for coming back. There are none yet.</summary>
public class AttendanceModule : Module
{
    /// <summary>Shows the day's gift if it is due; succeeds when one was shown.</summary>
    public class CheckAttendanceRequest : SuccessRequestBase
    {
        public bool FromPopupSequence, IgnoreCoolTime;
    }

    [RequestHandler]
    void Handler(CheckAttendanceRequest request) => request.ReplyResult(success: false);
}
