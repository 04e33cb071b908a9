using System.Collections;

namespace Varnok;

/// <summary>
/// The piggy bank: every cleared stage puts a multiple of its coins in, and from a minimum on the player can buy what it holds. Bank A is
/// the cheap first one, and its time is extended once; bank B follows when A was bought. A bank that runs out leaves its coins to the next.
/// </summary>
public partial class PiggyBankModule : Module
{
    public const string TYPE_A_PID = AppKey.BUNDLE_ID + "_0041_piggybank", TYPE_B_PID = AppKey.BUNDLE_ID + "_0042_piggybank";

    /// <summary>The switch of the configuration under which no bank opens.</summary>
    public const string NO_PIGGY_BANK = "NoPiggyBank";

    const int FIRST_STAGE = 16, FIRST_HOURS = 11, OPEN_DAYS = 6, CLOSED_DAYS = 2, FULL_POP_UP_MINUTES = 30;

    [Injection] readonly BillingModule billingModule = null!;

    /// <summary>The last deposit has made the bank one that can be bought, and the player has not seen that yet.</summary>
    bool isPurchaseActivated;

    /// <summary>Opens the bank's dialog if it is due; succeeds when it was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        /// <summary>First lets banks open and close by the clock.</summary>
        public bool Update;
        public bool NotOpen;

        /// <summary>The player asks for it, so it is due.</summary>
        public bool FromButton;
    }

    public class OfferBegined : MessageBase;
    public class Expired : MessageBase;

    /// <summary>The bank was bought; this empties and closes it.</summary>
    public class Purchased : MessageBase;

    public static int CurrentCoin { get => StashStorage.GetInt("PIGGY_BANK", defValue: 0); set => StashStorage.SetInt("PIGGY_BANK", value); }

    /// <summary>What it held before the last deposit.</summary>
    public int LastCurrentCoin { get; private set; }
    public int LastAddedCoin { get; private set; }

    /// <summary>Where a share of the capacity lies on the gauge. The curve passes through 0, the pivot and 1.</summary>
    public static float PiggyBarEase(float t, float pivot)
    {
        if (t >= 1) return 1;
        if (t <= 0) return 0;
        if (t < pivot) return (2 * t / pivot - Easing.SineIn(t / pivot)) * pivot;
        var beyond = (t - pivot) / (1 - pivot);
        return (1 - pivot) * (2 * beyond - Easing.SineOut(beyond)) + pivot;
    }

    /// <summary>A payment was granted late; if it was for a bank, that is sold. It needs no module.</summary>
    public static void RecordRestored(string pid)
    {
        if (pid is not (TYPE_A_PID or TYPE_B_PID)) return;
        RecordSale(pid);
        new Purchased().Dispatch();
    }

    /// <summary>The coins stay for the next bank.</summary>
    public static void Expire()
    {
        BasicStorage.NextPiggyBankTime = OfferClock.Now.AddDays(CLOSED_DAYS);
        BasicStorage.PiggyBankProductId = "";
        BasicStorage.IsFullPiggyBankPopupped = false;
        SaveAndTell();
    }

    /// <summary>Empty while no bank is open.</summary>
    public string GetPid() => BasicStorage.PiggyBankProductId ?? "";
    public PayItemRow? GetItem() => billingModule.FindPayItemById(GetPid());
    public bool IsExpired() => BasicStorage.PiggyBankExpireTime < OfferClock.Now;
    public bool IsOfferA() => !BasicStorage.IsPiggyBankASoldOut && !BillingModule.WasEverBought(TYPE_A_PID);
    public int GetAddCoinValue(int coin) => coin * GetPid() switch { TYPE_A_PID => 4, TYPE_B_PID => 10, _ => 0 };

    public override void OnRegistered() => LastCurrentCoin = LastAddedCoin = 0;

    /// <param name="coin">What a won stage has paid.</param>
    public void AddCoin(int coin)
    {
        if (GetItem() is not { } row) return;
        LastCurrentCoin = CurrentCoin;
        if (LastCurrentCoin < row.ArgMin && LastCurrentCoin + coin >= row.ArgMin) isPurchaseActivated = true;
        LastAddedCoin = Math.Max(Math.Min(row.ArgMax - LastCurrentCoin, GetAddCoinValue(coin)), 0);
        CurrentCoin += LastAddedCoin;
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Empty when the time is over; the bank is then extended or closed.</summary>
    public string GetRemainTimeText()
    {
        var text = OfferClock.GetRemainTimeText(BasicStorage.PiggyBankExpireTime, isCapped: true);
        if (text.Length == 0) UpdatePiggyBank();
        return text;
    }

    /// <summary>Opens, extends or closes a bank, as the clock says.</summary>
    public void UpdatePiggyBank()
    {
        if (!Level.IsReached(FIRST_STAGE) || GameSystem.IsConfigOn(NO_PIGGY_BANK) || OfferClock.Now < BasicStorage.NextPiggyBankTime) return;
        switch (GetPid())
        {
            case "":
                OpenBank();
                break;
            case TYPE_A_PID when IsExpired() && (BasicStorage.PiggyBankExpiredCount == 0 || !BasicStorage.IsPiggyBankATimerInitialized):
                BasicStorage.PiggyBankExpireTime = OfferClock.Now.AddDays(OPEN_DAYS);
                BasicStorage.PiggyBankExpiredCount = 1;
                // The next arrival tells the player.
                BasicStorage.LastPiggyBankAutoPopupTime = DateTime.MinValue;
                break;
            case TYPE_B_PID when !BasicStorage.IsPiggyBankBTimerInitialized:
                StartTimerB();
                break;
            case TYPE_A_PID or TYPE_B_PID when IsExpired():
                new Expired().Dispatch();
                break;
        }
        SaveAndTell();
    }

    static void SaveAndTell()
    {
        StorageModule.Save<BasicStorage>();
        new PiggyBankMenu.UpdateVisible().Dispatch();
    }

    /// <summary>Saves at once: after a kill the same coins must not be for sale again.</summary>
    static void RecordSale(string pid)
    {
        CurrentCoin = 0;
        if (pid == TYPE_A_PID) BasicStorage.IsPiggyBankASoldOut = true;
        Expire();
        StorageModule.SaveNow<StashStorage>();
        StorageModule.SaveNow<BasicStorage>();
    }

    static void StartTimerB()
    {
        BasicStorage.PiggyBankExpireTime = OfferClock.Now.AddDays(OPEN_DAYS);
        BasicStorage.IsPiggyBankBTimerInitialized = true;
    }

    void OpenBank()
    {
        BasicStorage.PiggyBankProductId = IsOfferA() ? TYPE_A_PID : TYPE_B_PID;
        if (GetPid() == TYPE_B_PID) StartTimerB();
        else
        {
            BasicStorage.PiggyBankExpireTime = OfferClock.Now.AddHours(FIRST_HOURS);
            BasicStorage.IsPiggyBankATimerInitialized = true;
            BasicStorage.PiggyBankExpiredCount = 0;
        }
        new OfferBegined().Dispatch();
    }

    /// <summary>Once a day; a full bank more often.</summary>
    bool IsPopUpDue(PayItemRow row)
    {
        var (last, now) = (BasicStorage.LastPiggyBankAutoPopupTime, OfferClock.Now);
        return isPurchaseActivated || last.Date != now.Date || CurrentCoin >= row.ArgMax && last.AddMinutes(FULL_POP_UP_MINUTES) < now;
    }

    IEnumerator OpenDialog(PayItemRow row)
    {
        isPurchaseActivated = false;
        BasicStorage.LastPiggyBankAutoPopupTime = OfferClock.Now;
        // A full bar is shown once; after that, only the sum.
        var isFull = CurrentCoin >= row.ArgMax;
        var showsBar = !isFull || !BasicStorage.IsFullPiggyBankPopupped;
        BasicStorage.IsFullPiggyBankPopupped |= isFull;
        StorageModule.Save<BasicStorage>();
        yield return DialogSequence.BuyPiggyBank(row, CurrentCoin, billingModule.GetPriceText(row), showsBar, DialogOptions.AutoCloseChildDialog);
    }

    [RequestHandler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(OpenDialogReq request)
    {
        if (request.Update) UpdatePiggyBank();
        var row = SyncReportModule.StoreEnable && !request.NotOpen ? GetItem() : null;
        var isShown = row != null && (request.FromButton || IsPopUpDue(row));
        if (isShown) yield return OpenDialog(row!);
        request.ReplyResult(isShown);
    }

    [Handler] void Handler(Purchased msg) => RecordSale(GetPid());
    [Handler] void Handler(Expired msg) => Expire();
}
