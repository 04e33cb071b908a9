using System.Collections;

namespace Varnok;

/// <summary>
/// Manages the piggy bank: every cleared stage puts a multiple of its coins in, and from a minimum on the player can buy what it holds.
/// Bank A is the cheap first one, and its time is extended once; bank B follows when A was bought. The coins of a bank that runs out go to
/// the next one.
/// </summary>
public partial class PiggyBankModule : Module
{
    public const string TYPE_A_PID = AppKey.BUNDLE_ID + "_0041_piggybank", TYPE_B_PID = AppKey.BUNDLE_ID + "_0042_piggybank";

    /// <summary>The switch of the configuration that keeps banks from opening.</summary>
    public const string NO_PIGGY_BANK = "NoPiggyBank";

    const int FIRST_STAGE = 16, FIRST_HOURS = 11, OPEN_DAYS = 6, CLOSED_DAYS = 2, FULL_POP_UP_MINUTES = 30;

    [Injection] readonly BillingModule billingModule = null!;

    /// <summary>Whether the last stage's coins alone filled the bank up to the minimum, and the player hasn't seen that yet.</summary>
    bool isPurchaseActivated;

    /// <summary>Opens the bank's dialog if that is due. Succeeds when it was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        /// <summary>Whether banks first open and close according to the clock.</summary>
        public bool Update;
        public bool NotOpen;

        /// <summary>Whether the player asked for the dialog, which makes it due.</summary>
        public bool FromButton;
    }

    /// <summary>Sent when a bank has opened, and when its time was extended.</summary>
    public class OfferBegined : MessageBase;
    public class Expired : MessageBase;

    /// <summary>Sent when the bank was bought, which empties and closes it.</summary>
    public class Purchased : MessageBase;

    public static int CurrentCoin { get => StashStorage.GetInt("PIGGY_BANK", defValue: 0); set => StashStorage.SetInt("PIGGY_BANK", value); }

    /// <summary>Whether the open bank gets more time when its time is over, instead of closing.</summary>
    public static bool IsExtensionDue => BasicStorage.PiggyBankProductId == TYPE_A_PID
        && (BasicStorage.PiggyBankExpiredCount == 0 || !BasicStorage.IsPiggyBankATimerInitialized);

    /// <summary>The coins in the bank before the last won stage.</summary>
    public int LastCurrentCoin { get; private set; }
    public int LastAddedCoin { get; private set; }

    /// <summary>Returns where a share of the capacity lies on the progress bar, 0 to 1. The curve meets 0, the pivot and 1.</summary>
    public static float PiggyBarEase(float t, float pivot)
    {
        if (t >= 1) return 1;
        if (t <= 0) return 0;
        if (t < pivot) return (2 * t / pivot - Easing.SineIn(t / pivot)) * pivot;
        var beyond = (t - pivot) / (1 - pivot);
        return (1 - pivot) * (2 * beyond - Easing.SineOut(beyond)) + pivot;
    }

    /// <summary>Empties and closes a bank that was paid earlier and granted now. Needs no module, as there is none at the title.</summary>
    public static void RecordRestored(string pid)
    {
        if (pid is not (TYPE_A_PID or TYPE_B_PID)) return;
        RecordSale(pid);
        new Purchased().Dispatch();
    }

    /// <summary>Closes the bank, and leaves its coins to the next one.</summary>
    public static void Expire()
    {
        BasicStorage.NextPiggyBankTime = OfferClock.Now.AddDays(CLOSED_DAYS);
        BasicStorage.PiggyBankProductId = "";
        BasicStorage.IsFullPiggyBankPopupped = false;
        SaveAndTell();
    }

    /// <summary>Returns the product id of the open bank; empty while none is open.</summary>
    public string GetPid() => BasicStorage.PiggyBankProductId ?? "";
    public PayItemRow? GetItem() => billingModule.FindPayItemById(GetPid());
    public bool IsExpired() => BasicStorage.PiggyBankExpireTime < OfferClock.Now;
    public bool IsOfferA() => !BasicStorage.IsPiggyBankASoldOut && !BillingModule.WasEverBought(TYPE_A_PID);
    public int GetAddCoinValue(int coin) => coin * GetPid() switch { TYPE_A_PID => 4, TYPE_B_PID => 10, _ => 0 };

    public override void OnRegistered() => LastCurrentCoin = LastAddedCoin = 0;

    /// <param name="coin">All coins that a won stage has paid until now.</param>
    /// <param name="isMore">Whether a part of them is in the bank already.</param>
    public void AddCoin(int coin, bool isMore = false)
    {
        if (!isMore) LastCurrentCoin = CurrentCoin;
        if (GetItem() is not { } row) return;
        if (LastCurrentCoin < row.ArgMin && LastCurrentCoin + coin >= row.ArgMin) isPurchaseActivated = true;
        LastAddedCoin = Math.Max(Math.Min(row.ArgMax - LastCurrentCoin, GetAddCoinValue(coin)), 0);
        CurrentCoin = LastCurrentCoin + LastAddedCoin;
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Returns the remaining time as text. When it is over, returns an empty text, and extends or closes the bank.</summary>
    public string GetRemainTimeText()
    {
        var text = OfferClock.GetRemainTimeText(BasicStorage.PiggyBankExpireTime, isCapped: true);
        if (text.Length == 0) UpdatePiggyBank();
        return text;
    }

    /// <summary>Opens, extends or closes a bank if it is time.</summary>
    public void UpdatePiggyBank()
    {
        if (!Level.IsReached(FIRST_STAGE) || GameSystem.IsConfigOn(NO_PIGGY_BANK) || OfferClock.Now < BasicStorage.NextPiggyBankTime) return;
        switch (GetPid())
        {
            case "":
                OpenBank();
                break;
            case TYPE_A_PID when IsExtensionDue && IsExpired():
                BasicStorage.PiggyBankExpireTime = OfferClock.Now.AddDays(OPEN_DAYS);
                BasicStorage.PiggyBankExpiredCount = 1;
                // This lets the next arrival in the town tell the player about the extension.
                BasicStorage.LastPiggyBankAutoPopupTime = DateTime.MinValue;
                new OfferBegined().Dispatch();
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

    /// <summary>Empties and closes a bank that was bought. Saves at once, so that a killed game can't sell the same coins again.</summary>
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

    /// <summary>Whether to show the dialog: once a day, once when the coins can first be bought, and every half hour when full.</summary>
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
