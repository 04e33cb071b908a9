using System.Collections;

namespace Varnok;

/// <summary>What the journal does at each login, and how it asks for another.</summary>
public partial class SyncReportModule
{
    /// <summary>Seconds between two tries to open a closed connection.</summary>
    public const float RETRY_CONNECTION_PERIOD = 300;

    [Injection(CanBeNull = true)] readonly LuskModule? luskModule = null;

    /// <summary>The saves belonged to another server, and were wiped.</summary>
    public class ServerSwapped : MessageBase;

    /// <summary>A login has brought these rows.</summary>
    public class ShopItemListUpdated : MessageBase
    {
        public List<PayItemRow> PayItems = [];
        public List<EventInfoRowV2> Events = [];
        public List<SpecialOfferRow> SpecialOffers = [];
        public InAppPayInfo InAppPayInfo = new();
    }

    /// <summary>The server keeps the shop open; it may say otherwise when the player logs in.</summary>
    public static bool StoreEnable { get; set; } = true;

    public List<PayItemRow> PayItems { get; private set; } = [];
    public List<EventInfoRowV2> Events { get; private set; } = [];
    public List<SpecialOfferRow> SpecialOffers { get; private set; } = [];
    public InAppPayInfo InAppPayInfo { get; private set; } = new();

    /// <summary>Tries to open a connection that was closed every <see cref="RETRY_CONNECTION_PERIOD"/> seconds.</summary>
    public bool ReconnectPeriodically { get; set; } = true;

    [RequestHandler]
    IEnumerator Handler(ServerModule.LoginTaskSyncReq task)
    {
        CheckServer();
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

    void CheckServer()
    {
        if (string.IsNullOrEmpty(SyncStorage.ServerName)) return;
        if (SyncStorage.ServerName == SyncResources.ServerName)
        {
            // These saves had an account there.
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
        SyncStorage.ServerName = SyncResources.ServerName;
        ApplyShopItems(reply);
        Server.StageNumber = reply.MainStageNumber;
        Server.Set(reply.TotalItems);
        NoteDeliveries(reply.TotalItems);
        StoreEnable = reply.StoreEnable;
    }

    void ApplyShopItems(SyncReqV3 reply)
    {
        PayItems = reply.PayItems ?? [];
        Events = reply.EventInfos ?? [];
        SpecialOffers = reply.SpecialOffers ?? [];
        InAppPayInfo = reply.InAppPayInfo ?? new();
        new ShopItemListUpdated { PayItems = PayItems, Events = Events, SpecialOffers = SpecialOffers, InAppPayInfo = InAppPayInfo }.Dispatch();
    }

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
