namespace Varnok;

/// <summary>Saves coins while playing.</summary>
public class PiggyBankModule : Module
{
    /// <summary>Opens the piggy bank if it is due; succeeds when it was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        public bool Update, NotOpen, FromButton;
    }
}
