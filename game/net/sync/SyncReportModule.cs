using System.Collections;

namespace Varnok;

/// <summary>
/// The one way to change what the server keeps for the player. A change shows at once, is written to the journal as a report, and is
/// sent until the server confirms it. The server passes over every id below its last one, so reports go oldest first, one at a time.
/// In a scene without a login nothing is journaled.
/// </summary>
public partial class SyncReportModule : Module
{
    [Injection] readonly InventoryModule inventoryModule = null!;
    [Injection(CanBeNull = true)] readonly StorageModule<SyncStorage>? journal = null;
    [Injection(CanBeNull = true)] readonly ServerModule? serverModule = null;
    [Managed] Chore? sender;
    long lastReportId;

    /// <summary>The server has confirmed every report.</summary>
    public bool IsJournalEmpty => journal == null || SyncStorage.Requests.Count == 0;

    Inventory Client => inventoryModule.Client;
    Inventory Server => inventoryModule.Server;

    public override void OnRegistered() => lastReportId = IsJournalEmpty ? 0 : SyncStorage.Requests.Max(report => report.PostReportId);

    /// <summary>Journals a report whose change the client copy already shows, and sends it when its turn has come.</summary>
    public void InitiatePostReportedReq(PostReportReq req)
    {
        if (journal == null) return;
        StashRequst(req);
        StartSender();
    }

    /// <summary>After the server has reset the account: reports of the old one must not reach the fresh record.</summary>
    public void ForgetJournal()
    {
        sender.SafeCancel();
        SyncStorage.Requests.Clear();
        journal?.SaveNow();
    }

    void StashRequst(PostReportReq report)
    {
        report.PostReportId = ++lastReportId;
        report.TimestampUtc = Time.UtcNow;
        SyncStorage.Requests.Add(report);
        journal!.SaveNow();
    }

    void StartSender()
    {
        if (sender is { IsExecuting: true } || IsJournalEmpty || serverModule is not { TakesRequests: true }) return;
        sender = Chore.Execute(SendUnsyncedRequests);
    }

    /// <summary>Ends with an empty journal, or at the first report that fails.</summary>
    IEnumerator SendUnsyncedRequests()
    {
        if (StorageModule.IsSavingTogether) yield return null;
        while (SyncStorage.Requests is [var report, ..])
        {
            if (JournalEntry.Of(report) == null)
            {
                LogSystem.Error("SyncReportModule.PostReportedReqChore(): Unknown Request Type: " + report.GetType().Name);
                yield break;
            }
            yield return WaitFor.Reply(report);
            if (!report.Success) yield break;
            UnstashRequest(report);
            FinishReq(report);
            FinishSync();
        }
    }

    /// <summary>Saving can wait: the next login drops what the server has applied.</summary>
    void UnstashRequest(PostReportReq report)
    {
        if (SyncStorage.Requests.Remove(report)) journal!.Save();
    }

    /// <summary>Takes the totals of a reply into the server copy.</summary>
    void FinishReq(PostReportReq reply)
    {
        switch (reply)
        {
            case StageStartedReqV3 started: Server.Set(started.TotalItems); break;
            case ItemUsedReq used: Server.Set(used.TotalItems); break;
            case StoryRewardedReq story: Server.Set(story.TotalItems); break;
            case EventRewardedReq prize: Server.Set(prize.TotalItems); break;
            case AdRewardedReq ad: Server.Set(ad.TotalItems); break;
            case StarUsedReq stars: Server.Star = stars.TotalStarCount; break;
            case AdWatchedReqV2 ad: Server.Coin = ad.TotalCoinCount; break;
            case AdWatchedReqV3 ad: Server.Coin = ad.TotalCoinCount; break;
            case CostumeBoughtReqV2 costume:
                Server.Coin = costume.TotalCoinCount;
                Server.EventTicket = costume.TotalEventTicketCount;
                break;
            case StagePlayResultReqV2 play:
                if (play is { IsCleared: true, Kind: StageKind.Main }) Server.StageNumber = Math.Max(Server.StageNumber, play.StageNumber + 1);
                SetPlayTotals(play.TotalCoinCount, play.TotalStarCount, play.TotalEventTicketCount);
                break;
            case StagePlayResultReqV3 play:
                if (play is { IsCleared: true, Kind: StageKind.Main }) Server.StageNumber = Math.Max(Server.StageNumber, play.StageNumber + 1);
                SetPlayTotals(play.TotalCoinCount, play.TotalStarCount, play.TotalEventTicketCount);
                Server.SeasonCoin = play.TotalSeasonCoinCount;
                break;
        }
    }

    void SetPlayTotals(int coins, int stars, int tickets)
    {
        Server.Coin = coins;
        Server.Star = stars;
        Server.EventTicket = tickets;
    }

    /// <summary>Once nothing is pending, the server's word holds.</summary>
    void FinishSync()
    {
        if (!IsJournalEmpty) return;
        inventoryModule.CopyServerToClient();
        journal!.Save();
    }

    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        HandOverMissed();
        StartSender();
    }

    [Handler] void Handler(TSEModule.Repaired msg) => StartSender();
}
