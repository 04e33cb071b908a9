namespace Varnok;

/// <summary>The town's free source of tickets: one grant every eight hours, and one more for an advert.</summary>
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

    static readonly StashTimes receipts = new(LAST_RECEIPT_KEY);

    [Injection] readonly TimeModule timeModule = null!;
    [Injection] readonly SyncReportModule syncReportModule = null!;

    /// <summary>A free grant was taken, and the cool time has begun.</summary>
    public class TicketReceived : MessageBase;

    /// <summary>How grants of one kind are reported, and where the stash counts them and their tickets.</summary>
    readonly record struct Tally(string RewardIdFormat, string CountKey, string AmountKey);

    public bool CanAccessMachine() => Level.IsCleared(OPENING_STAGE);
    public bool CanReceiveTicket() => CanAccessMachine() && GetRemainCooldownTime() == TimeSpan.Zero;

    /// <summary>Zero when a free grant is due.</summary>
    public TimeSpan GetRemainCooldownTime()
    {
        var now = timeModule.UniversalTime;
        var left = receipts.LastAt(now, COOLDOWN_TIME) + COOLDOWN_TIME - now;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>False when nothing was granted.</summary>
    /// <param name="adReward">For a watched advert, which has limits of its own and leaves the cool time alone.</param>
    public bool TryReceiveTicket(bool adReward)
    {
        if (!adReward && !CanReceiveTicket()) return false;
        var reward = EventRewardDB.Get(EVENT_ID, EVENT_ID, REWARD_KIND);
        if (reward.Id.IsNullOrEmpty() || reward.ServerItems.Find(item => item.Type == ServerItemType.EventTicket) is not { } tickets) return false;

        using var together = StorageModule.SaveTogether();
        var tally = adReward ? adGrants : freeGrants;
        var number = StashStorage.GetInt(tally.CountKey, 0) + 1;
        syncReportModule.GainEventReward(string.Format(tally.RewardIdFormat, number), reward);
        StashStorage.SetInt(tally.CountKey, number);
        StashStorage.SetInt(tally.AmountKey, StashStorage.GetInt(tally.AmountKey, 0) + tickets.Count);
        if (!adReward) receipts.Add(timeModule.UniversalTime);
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
    public void Dev_RemoveTicketMachineCooldownTime()
    {
        receipts.Clear();
        receipts.Add(timeModule.UniversalTime - COOLDOWN_TIME);
    }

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
