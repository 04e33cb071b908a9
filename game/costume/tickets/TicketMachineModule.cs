namespace Varnok;

/// <summary>Gives free tickets in the town: some every eight hours, and more for watching adverts.</summary>
public class TicketMachineModule : Module
{
    public const string EVENT_ID = "ticketMachine";
    public const int OPENING_STAGE = 18;
    public static readonly TimeSpan COOLDOWN_TIME = TimeSpan.FromHours(8);

    const string EVENT_REWARD_ID_FORMAT = "ticketMachine_{0}", AD_REWARD_ID_FORMAT = "ticketMachineAd_{0}";
    const string LAST_RECEIPT_KEY = "TicketMachineLastReceiptDate";
    const int REWARD_KIND = 1;

    static readonly Tally freeGrants =
        new(EVENT_REWARD_ID_FORMAT, "TicketMachineAccumulateReceiptCount", "TicketMachineAccumulateReceiptTicketAmount");
    static readonly Tally adGrants =
        new(AD_REWARD_ID_FORMAT, "TicketMachineAdAccumulateReceiptCount", "TicketMachineAdAccumulateReceiptTicketAmount");

    [Injection] readonly TimeModule timeModule = null!;
    [Injection] readonly SyncReportModule syncReportModule = null!;

    /// <summary>Sent when the free tickets were taken and the waiting time begins.</summary>
    public class TicketReceived : MessageBase;

    /// <summary>How one kind of grant is reported to the server, and the names under which its number and its tickets are saved.</summary>
    readonly record struct Tally(string RewardIdFormat, string CountKey, string AmountKey);

    public bool CanAccessMachine() => Level.IsCleared(OPENING_STAGE);
    public bool CanReceiveTicket() => CanAccessMachine() && GetRemainCooldownTime() == TimeSpan.Zero;

    /// <summary>Returns the time until the next free tickets; zero when they are ready.</summary>
    public TimeSpan GetRemainCooldownTime()
    {
        var left = StashStorage.GetDateTime(LAST_RECEIPT_KEY, DateTime.MinValue) + COOLDOWN_TIME - timeModule.UniversalTime;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>Gives the tickets. Returns false when there are none to give.</summary>
    /// <param name="adReward">True for the tickets of a watched advert, which have their own limit and no waiting time.</param>
    public bool TryReceiveTicket(bool adReward)
    {
        if (!adReward && !CanReceiveTicket()) return false;
        var reward = EventRewardDB.Get(EVENT_ID, EVENT_ID, REWARD_KIND);
        if (reward.Id.IsNullOrEmpty() || reward.ServerItems.Find(item => item.Type == ServerItemType.EventTicket) is not { } tickets) return false;

        var tally = adReward ? adGrants : freeGrants;
        var number = StashStorage.GetInt(tally.CountKey, 0) + 1;
        syncReportModule.GainEventReward(string.Format(tally.RewardIdFormat, number), reward);
        StashStorage.SetInt(tally.CountKey, number);
        StashStorage.SetInt(tally.AmountKey, StashStorage.GetInt(tally.AmountKey, 0) + tickets.Count);
        if (!adReward) StashStorage.SetDateTime(LAST_RECEIPT_KEY, timeModule.UniversalTime);
        StorageModule.SaveNow<StashStorage>();
        if (!adReward) new TicketReceived().Dispatch();
        return true;
    }

    public TicketMachineDialog ShowDialog()
    {
        var outside = TicketMachineDialog.IsTicketMachineTutorial() ? DialogOptions.None : DialogOptions.CancelWhenTouchOutside;
        return TicketMachineDialog.Show(I18N.GetText("btn_ok"), DialogOptions.AutoClose | outside);
    }

    [DevCommand("Varnok", "티켓 자판기 쿨타임 제거")]
    public void Dev_RemoveTicketMachineCooldownTime() =>
        StashStorage.SetDateTime(LAST_RECEIPT_KEY, timeModule.UniversalTime - COOLDOWN_TIME);

    static void ShowCounters(StatusType visible, StatusType forced) => new PlayerStatus.SetVisibleCall
    {
        Tag = nameof(TicketMachineModule), VisibleStatus = visible, ForcedVisibleStatus = forced, ChangeEnable = true,
    }.Dispatch();

    [Handler]
    void Handler(Dialog.Opening msg)
    {
        if (msg.Dialog is TicketMachineDialog) ShowCounters(StatusType.None, forced: StatusType.EventTicket);
    }

    [Handler]
    void Handler(Dialog.Closed msg)
    {
        if (msg.Dialog is TicketMachineDialog) ShowCounters(StatusType.All, forced: StatusType.None);
    }
}
