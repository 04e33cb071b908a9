using System.Collections;

namespace Varnok;

// The part of the module that exchanges reports and balances at each login, and opens closed connections again.
public partial class SyncReportModule
{
    /// <summary>Seconds between attempts to open a closed connection.</summary>
    public const float RETRY_CONNECTION_PERIOD = 300;

    [Injection(CanBeNull = true)] readonly LuskModule? luskModule = null;

    /// <summary>Sent when the saved data has been deleted because it belonged to another server.</summary>
    public class ServerSwapped : MessageBase;

    /// <summary>Asks for the shop's current products, events and offers without a new login.</summary>
    public class UpdateShopItemsReq : SuccessRequestBase;

    /// <summary>Sent with the shop's current products, events and offers at each login, and when a game that stays open asks again.</summary>
    public class ShopItemListUpdated : MessageBase
    {
        public List<PayItemRow> PayItems = [];
        public List<EventInfoRowV2> Events = [];
        public List<SpecialOfferRow> SpecialOffers = [];
        public InAppPayInfo InAppPayInfo = new();
    }

    /// <summary>Whether the shop is open, which the server tells at each login.</summary>
    public static bool StoreEnable { get; set; } = true;

    public List<PayItemRow> PayItems { get; private set; } = [];
    public List<EventInfoRowV2> Events { get; private set; } = [];
    public List<SpecialOfferRow> SpecialOffers { get; private set; } = [];
    public InAppPayInfo InAppPayInfo { get; private set; } = new();

    /// <summary>When the server told these.</summary>
    public DateTime ShopItemsTime { get; private set; }

    /// <summary>Whether a closed connection is opened again, with an attempt every <see cref="RETRY_CONNECTION_PERIOD"/> seconds.</summary>
    public bool ReconnectPeriodically { get; set; } = true;

    [RequestHandler]
    IEnumerator Handler(ServerModule.LoginTaskSyncReq task)
    {
        if (!CheckLeaving()) CheckServer();
        var sync = new SyncReqV3();
        yield return WaitFor.Reply(sync);
        if (sync.Success)
        {
            PreSync(sync);
            yield return SendUnsyncedRequests();
            FinishSync();
        }
        task.ReplyResult(sync.Success && IsJournalEmpty);
    }

    /// <summary>
    /// Deletes the saved data of an account that the player has left, if that was cut short: nothing of it may come into the account of
    /// this login. Returns whether there was any.
    /// </summary>
    bool CheckLeaving()
    {
        if (SyncStorage.LeavingUserId == 0) return false;
        if (SyncStorage.LeavingUserId == serverModule!.UserId)
        {
            // The player is still here: neither platform nor server have let them go.
            SyncStorage.LeavingUserId = 0;
            journal!.SaveNow();
            return false;
        }
        LogSystem.Info("The account of the saved data was left. What remains of the data is deleted.");
        LocalSaves.Wipe();
        new LogoutModule.AccountCleared().Dispatch();
        return true;
    }

    void CheckServer()
    {
        if (string.IsNullOrEmpty(SyncStorage.ServerName)) return;
        if (SyncStorage.ServerName == SyncResources.ServerName)
        {
            // The saved data belongs to this server, so a newly created account means that the old one was lost.
            if (serverModule!.IsUserCreated) new TroubleModule.Report { TextId = "desc_accountDamaged" }.Dispatch();
            return;
        }
        LogSystem.Warning($"Server changed({SyncStorage.ServerName} -> {SyncResources.ServerName}). Unsynced content discarded.");
        LocalSaves.Wipe();
        new ServerSwapped().Dispatch();
    }

    void PreSync(SyncReqV3 reply)
    {
        if (SyncStorage.Requests.RemoveAll(report => report.PostReportId <= reply.LastPostReportId) > 0) journal!.Save();
        lastReportId = IsJournalEmpty ? reply.LastPostReportId : SyncStorage.Requests.Max(report => report.PostReportId);
        ReportMissedWin();
        SyncStorage.ServerName = SyncResources.ServerName;
        ApplyShopItems(reply);
        Server.StageNumber = reply.MainStageNumber;
        Server.Set(reply.TotalItems);
        NoteDeliveries(reply.TotalItems);
        StoreEnable = reply.StoreEnable;
    }

    /// <summary>Enters a win of the last run into the journal. One that is being celebrated in this run will be reported at its end.</summary>
    void ReportMissedWin()
    {
        if (SyncStorage.KeptWin is not { } win || win != missedWin) return;
        SyncStorage.KeptWin = null;
        StashRequst(win);
    }

    void ApplyShopItems(SyncReqV3 reply)
    {
        PayItems = reply.PayItems ?? [];
        Events = reply.EventInfos ?? [];
        SpecialOffers = reply.SpecialOffers ?? [];
        InAppPayInfo = reply.InAppPayInfo ?? new();
        ShopItemsTime = TimeModule.UtcNow();
        new ShopItemListUpdated { PayItems = PayItems, Events = Events, SpecialOffers = SpecialOffers, InAppPayInfo = InAppPayInfo }.Dispatch();
    }

    [RequestHandler]
    IEnumerator Handler(UpdateShopItemsReq req) => Ask(req, new SyncReqV3(), reply =>
    {
        if (reply.Success) ApplyShopItems(reply);
    });

    [Handler]
    IEnumerator Handler(ServerModule.Closed msg)
    {
        if (!ReconnectPeriodically || msg.IsVersionLow) yield break;
        do yield return WaitFor.Seconds(RETRY_CONNECTION_PERIOD);
        while (luskModule is not { IsLogined: true } || !ApplicationEx.IsInternetReachable);
        serverModule!.Open();
    }

    [Handler]
    void Handler(Execution.Paused msg)
    {
        if (!msg.Pause && !EnginePlatform.IsEditor) serverModule?.Open();
    }
}
