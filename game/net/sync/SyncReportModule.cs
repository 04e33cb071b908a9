using System.Collections;

namespace Varnok;

/// <summary>
/// Changes what the server stores for the player. A change is visible immediately, and its report stays in the journal until the server
/// confirms it. Reports are sent one at a time, oldest first, because the server ignores IDs below its last one. Scenes without a login
/// have no journal.
/// </summary>
public partial class SyncReportModule : Module
{
    [Injection] readonly InventoryModule inventoryModule = null!;
    [Injection(CanBeNull = true)] readonly StorageModule<SyncStorage>? journal = null;
    [Injection(CanBeNull = true)] readonly ServerModule? serverModule = null;
    [Managed] Chore? sender;
    long lastReportId;

    /// <summary>The win that the last run has kept but not reported.</summary>
    PostReportReq? missedWin;

    /// <summary>Whether the server has confirmed all reports.</summary>
    public bool IsJournalEmpty => journal == null || SyncStorage.Requests.Count == 0;

    Inventory Client => inventoryModule.Client;
    Inventory Server => inventoryModule.Server;

    public override void OnRegistered()
    {
        lastReportId = IsJournalEmpty ? 0 : SyncStorage.Requests.Max(report => report.PostReportId);
        missedWin = SyncStorage.KeptWin;
    }

    /// <summary>Adds a report to the journal and sends it in turn. The client's inventory must already have the change.</summary>
    public void InitiatePostReportedReq(PostReportReq req)
    {
        if (journal == null) return;
        StashRequst(req);
        StartSender();
    }

    /// <summary>Deletes all waiting reports, after the server has reset the account. They must not change the new one.</summary>
    public void ForgetJournal()
    {
        sender.SafeCancel();
        SyncStorage.Requests.Clear();
        SyncStorage.KeptWin = null;
        journal?.SaveNow();
    }

    /// <summary>
    /// Sends the journal, unless that is under way. After a report that the server has refused, as when its disk is full, nothing is sent until
    /// somebody calls this again.
    /// </summary>
    public void StartSender()
    {
        if (sender is { IsExecuting: true } || IsJournalEmpty || serverModule is not { TakesRequests: true }) return;
        sender = Chore.Execute(SendUnsyncedRequests);
    }

    void StashRequst(PostReportReq report)
    {
        report.PostReportId = ++lastReportId;
        report.TimestampUtc = Time.UtcNow;
        SyncStorage.Requests.Add(report);
        journal!.SaveNow();
    }

    /// <summary>Sends the reports of the journal until it is empty or one fails.</summary>
    IEnumerator SendUnsyncedRequests()
    {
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
            if (IsJournalEmpty && serverModule is { IsOpened: true }) TellDifferences(report);
            FinishSync();
        }
    }

    /// <summary>Removes a confirmed report. The file may be saved later, as the next login removes what the server already knows.</summary>
    void UnstashRequest(PostReportReq report)
    {
        if (SyncStorage.Requests.Remove(report)) journal!.Save();
    }

    /// <summary>Copies the new balances in a reply to the server's inventory.</summary>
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

    /// <summary>
    /// Both sides follow the same rules, so a balance that jumps now is a fault of one of them. Only a login may bring something new.
    /// </summary>
    void TellDifferences(PostReportReq report)
    {
        foreach (var type in ServerItemTypeUtil.Counted)
            if (Client[type] != Server[type])
                LogSystem.Warning($"After {report.GetType().Name} the server has {Server[type]} of {type}, but the game has counted {Client[type]}");
    }

    /// <summary>Takes over the server's balances when no report is waiting.</summary>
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
