namespace Varnok;

/// <summary>The tailor class event.</summary>
public class TailorClassEventModule : Module
{
    /// <summary>Shows how the class begins or has ended; succeeds when something was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        public bool FinishOnly, FromMenu;
    }
}
