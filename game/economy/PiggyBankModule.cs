namespace Varnok;

/// <summary>Saves coins while playing.</summary>
public class PiggyBankModule : Module
{
    /// <summary>The open bank was bought. Whoever empties it saves that at once.</summary>
    public class Purchased : MessageBase;

    public static int CurrentCoin { get => StashStorage.GetInt("PIGGY_BANK", defValue: 0); set => StashStorage.SetInt("PIGGY_BANK", value); }

    // No bank opens yet: there is no time left, and no dialog to show.
    public bool IsExpired() => true;
    public string GetRemainTimeText() => "";
    public static Dialog? ShowDialog(PayItemRow row, int coins, string price, bool showProgressBar, DialogOptions options) => null;

    /// <summary>Opens the piggy bank if it is due; succeeds when it was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        public bool Update, NotOpen, FromButton;
    }

    /// <summary>What it held before the last deposit.</summary>
    public int LastCurrentCoin => 0;
    public int LastAddedCoin => 0;

    /// <summary>The offer of the open piggy bank; none is open yet.</summary>
    public PayItemRow? GetItem() => null;

    /// <param name="coin">What a won stage has paid.</param>
    public void AddCoin(int coin) { }
}
