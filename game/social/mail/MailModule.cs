using System.Collections;

namespace Varnok;

/// <summary>Keeps the player's mails and friends. Both come with every login; the save only has the ids of seen mails.</summary>
public partial class MailModule : Module
{
    const float FETCH_SECONDS = 300, WATCH_SECONDS = 60;

    readonly Updated updatedMsg = new();

    [Managed] Chore? checkMailChore;

    /// <summary>Whether the mails have changed since the running check began.</summary>
    bool isUpdated;

    float lastFetchTurn = float.MinValue;
    double nextWatchUptime;

    /// <summary>Sent when the list of mails has changed.</summary>
    public class Updated : MessageBase;
    public class ShownMailIdsUpdated : MessageBase;

    /// <summary>Looks for new mails, and tries again if that fails.</summary>
    public class CheckMail : MessageBase
    {
        public int Count;

        /// <summary>The seconds between two attempts.</summary>
        public float Interval;
    }

    public class FetchMailsReq : SuccessRequestBase;

    /// <summary>Takes mails with all that is attached to them. The reply has the result for each id.</summary>
    public class TakeMailsReq : SuccessRequestBase
    {
        public Dictionary<long, MailTakenResult> MailIds = [];
    }

    /// <summary>The mails, in the server's order.</summary>
    public List<Mail> Mails { get; private set; } = [];

    public Mail? FindMail(long mailId) => Mails.Find(mail => mail.Id == mailId);

    public void SetMail(List<Mail> mails)
    {
        Mails = mails;
        CleanShownMailIds();
        updatedMsg.Dispatch();
    }

    public void RemoveMails(IReadOnlyCollection<long> mailIds)
    {
        Mails.RemoveAll(mail => mailIds.Contains(mail.Id));
        if (mailIds.Count > 0) updatedMsg.Dispatch();
    }

    /// <summary>Forgets the ids of seen mails that are no longer in the mailbox.</summary>
    public void CleanShownMailIds()
    {
        BasicStorage.ShownMailIds.RemoveWhere(id => FindMail(id) == null);
        StorageModule.Save<BasicStorage>();
    }

    public void AllMailIdsToShown()
    {
        BasicStorage.ShownMailIds.UnionWith(Mails.Select(mail => mail.Id));
        StorageModule.Save<BasicStorage>();
        new ShownMailIdsUpdated().Dispatch();
    }

    /// <summary>Returns true at most every five minutes, when opening the mailbox should first fetch the mails.</summary>
    public bool TryTakeFetchTurn()
    {
        if (Time.Now <= lastFetchTurn + FETCH_SECONDS) return false;
        lastFetchTurn = Time.Now;
        return true;
    }

    /// <summary>Looks for mails once a minute while this is called, if the player has friends. The server sends none by itself.</summary>
    public void WatchForHearts()
    {
        if (Time.Uptime < nextWatchUptime || ServerFriends.Count == 0 || !serverModule.IsOpened) return;
        nextWatchUptime = Time.Uptime + WATCH_SECONDS;
        new CheckMail { Count = 1 }.Dispatch();
    }

    public IEnumerator CheckMailChore(int count, float interval)
    {
        isUpdated = false;
        for (var attempt = 0; attempt < count; attempt++)
        {
            var fetch = new FetchMailsReq();
            yield return WaitFor.Reply(fetch);
            if (fetch.Success || isUpdated) yield break;
            yield return WaitFor.GameSeconds(interval);
        }
    }

    /// <summary>Logs in if necessary and sends a request. If the login fails, <paramref name="req"/> fails and its handler ends.</summary>
    static IEnumerator AskServer(SuccessRequestBase req, SuccessRequestBase question)
    {
        yield return ConnectionModule.AssureLoginOrExit(req);
        yield return WaitFor.Reply(question);
    }

    /// <summary>Adds the lives from mails and saves them at once. They exist nowhere else, as the server has deleted the mails.</summary>
    static void CreditLives(List<Mail> heartMails, List<ServerItem> gained)
    {
        var gifts = gained.Where(item => item.Type == ServerItemType.Heart).Sum(item => item.Count);
        if (heartMails.Count + gifts == 0) return;
        SyncReportModule.CountReceived(ServerItem.NewStackable(ServerItemType.Heart, heartMails.Count + gifts));
        if (heartMails.Count > 0) Heart.Charge(heartMails.Count, -Heart.GetChargeElapsedTime(), allowOverCharge: false);
        if (gifts > 0) Heart.Charge(gifts, -Heart.GetChargeElapsedTime(), allowOverCharge: true);
    }

    [ReplyHandler]
    void Handler(SyncReqV3 reply)
    {
        if (!reply.Success) return;
        SetMail(reply.Mails ?? []);
        SetServerFriends(reply.Friends ?? []);
        serverSnsId = reply.SnsId;
    }

    [RequestHandler]
    IEnumerator Handler(FetchMailsReq req)
    {
        var fetch = new Protocol.FetchMailsReq();
        yield return AskServer(req, fetch);
        if (fetch.Success) SetMail(fetch.Mails ?? []);
        req.ReplyResult(fetch.Success);
    }

    [RequestHandler]
    IEnumerator Handler(TakeMailsReq req)
    {
        var heartMails = Mails.FindAll(mail => mail.Type == MailType.Heart && req.MailIds.ContainsKey(mail.Id));
        var take = new Protocol.TakeMailsReq { MailIds = [.. req.MailIds.Keys] };
        yield return AskServer(req, take);
        if (take.Success)
        {
            var results = take.TakenResults ?? [];
            CreditLives(heartMails.FindAll(mail => results.GetValueOrDefault(mail.Id) == MailTakenResult.Ok), take.GainedItems ?? []);
            RemoveMails(req.MailIds.Keys);
            req.MailIds = results;
        }
        req.ReplyResult(take.Success);
    }

    [Handler]
    void Handler(CheckMail msg)
    {
        if (checkMailChore is not { IsExecuting: true }) checkMailChore = Chore.Execute(CheckMailChore(msg.Count, msg.Interval));
    }

    [Handler] void Handler(Updated msg) => isUpdated = true;
    [Handler] void Handler(MailBoxMenu.DialogOpened msg) => AllMailIdsToShown();

    [Handler]
    void Handler(LogoutModule.AccountCleared msg)
    {
        Mails.Clear();
        ServerFriends.Clear();
        LuskFriends.Clear();
        LuskUser = null;
        isServerFriendsReady = isLuskFriendsReady = false;
    }
}
