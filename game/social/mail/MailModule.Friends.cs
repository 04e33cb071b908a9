using System.Collections;

namespace Varnok;

// This part joins two lists of friends by their serial numbers: the server knows ids, stages and times, and the platform knows names and
// pictures.
public partial class MailModule
{
    [Injection] readonly ServerModule serverModule = null!;

    bool isServerFriendsReady, isLuskFriendsReady;

    /// <summary>The player's own id at the social network, as the server and the platform know it.</summary>
    string? serverSnsId, luskSnsId;

    public class SendHeartAskingMailsReq : SuccessRequestBase
    {
        public List<long> ReceiverIds = [];
    }

    public class SendHeartMailsReq : SuccessRequestBase
    {
        public List<long> ReceiverIds = [];
    }

    public class RegisterFriendsArgs : SuccessChoreArgs;

    public List<Friend> ServerFriends { get; private set; } = [];
    public List<Friend> Friends => ServerFriends;
    public List<LuskModule.FacebookUserInfo> LuskFriends { get; private set; } = [];

    /// <summary>The player's own profile; null until the platform has sent it.</summary>
    public LuskModule.FacebookUserInfo? LuskUser { get; private set; }

    public Friend? FindServerFriend(long userId) => ServerFriends.Find(friend => friend.UserId == userId);
    public Friend? FindFriend(long userId) => FindServerFriend(userId);
    public Friend? FindMailSender(Mail mail) => FindServerFriend(mail.SenderId);
    public Friend? FindServerFriendByQosn(long serial) => ServerFriends.Find(friend => friend.Qosn == $"{serial}");
    public LuskModule.FacebookUserInfo? FindLuskFriendByFacebookId(string fbId) => LuskFriends.Find(friend => friend.SubId == fbId);
    public LuskModule.FacebookUserInfo? FindLuskFriendByUserId(long userId) => FindServerFriend(userId) is { } friend ? FindLuskFriendByQosn(friend.Qosn) : null;

    /// <summary>Finds a friend by serial number. A text that is no number counts as 0.</summary>
    public LuskModule.FacebookUserInfo? FindLuskFriendByQosn(string? text)
    {
        var serial = long.TryParse(text, out var number) ? number : 0;
        return LuskFriends.Find(friend => friend.Qosn == serial);
    }

    public void SetServerFriends(List<Friend> friends)
    {
        ServerFriends = friends;
        isServerFriendsReady = true;
    }

    /// <summary>Whether the lists of server and platform have both arrived, but don't match.</summary>
    public bool IsRefreshRequired() => isLuskFriendsReady && isServerFriendsReady
        && (serverSnsId != luskSnsId || ServerFriends.Count != LuskFriends.Count
            || ServerFriends.Exists(friend => FindLuskFriendByQosn(friend.Qosn) == null)
            || LuskFriends.Exists(friend => FindServerFriendByQosn(friend.Qosn) == null));

    /// <summary>Sends the platform's list of friends to the server, if the server has a different one.</summary>
    public IEnumerator RegisterFriendsChore(RegisterFriendsArgs args)
    {
        args.Success = !IsRefreshRequired();
        if (args.Success) yield break;
        var register = new RegisterFriendsReq { SnsId = luskSnsId, FriendQosns = LuskFriends.ConvertAll(friend => $"{friend.Qosn}") };
        yield return WaitFor.Reply(register);
        args.Success = register.Success;
        if (!register.Success) yield break;
        SetServerFriends(register.Friends ?? []);
        serverSnsId = register.SnsId;
    }

    public void PrintAllFriends()
    {
        LogSystem.Info("Friends Count = " + ServerFriends.Count);
        foreach (var friend in ServerFriends)
        {
            LogSystem.Info($"{friend.UserId}({friend.Qosn}) {FindLuskFriendByQosn(friend.Qosn)?.Name} -> {friend.StageNumber}, "
                + $"{friend.ButterflyEventId}({friend.ButterflyCatchCount}), {friend.LastHeartAskingTime}, {friend.LastHeartSendingTime}");
        }
    }

    IEnumerable<Friend> FindFriends(List<long> userIds) => userIds.Select(FindFriend).OfType<Friend>();

    [Handler] void Handler(LuskModule.FacebookUserInfoReceived msg) => LuskUser = msg.UserInfo;

    [Handler]
    IEnumerator Handler(LuskModule.FacebookFriendsReceived msg)
    {
        isLuskFriendsReady = true;
        luskSnsId = msg.FacebookId;
        LuskFriends = msg.Friends;
        new SnsImageDownloader.DownloadCall { List = LuskUser == null ? [.. LuskFriends] : [LuskUser, .. LuskFriends] }.Dispatch();

        // Before the connection is open, nothing needs to be done, because the login registers the friends.
        if (!serverModule.IsOpened || !IsRefreshRequired()) yield break;
        var args = new RegisterFriendsArgs();
        yield return RegisterFriendsChore(args);
        // The server welcomes new friends with a mail, which it has only written now.
        if (args.Success) new CheckMail { Count = 1 }.Dispatch();
        else EngineConsole.Error("MailModule.Handler(): RegisterFriendsReq failed.");
    }

    [RequestHandler]
    IEnumerator Handler(ServerModule.LoginTaskFriendReq req)
    {
        var args = new RegisterFriendsArgs();
        yield return RegisterFriendsChore(args);
        req.ReplyResult(args.Success);
    }

    [RequestHandler]
    IEnumerator Handler(SendHeartAskingMailsReq req)
    {
        var ask = new Protocol.SendHeartAskingMailsReq { ReceiverIds = req.ReceiverIds };
        yield return AskServer(req, ask);
        if (ask.Success)
            foreach (var friend in FindFriends(req.ReceiverIds))
                friend.LastHeartAskingTime = TimeModule.UtcNow();
        req.ReplyResult(ask.Success);
    }

    [RequestHandler]
    IEnumerator Handler(SendHeartMailsReq req)
    {
        var send = new Protocol.SendHeartMailsReq { ReceiverIds = req.ReceiverIds };
        yield return AskServer(req, send);
        if (send.Success)
        {
            UserRecord.Increase(UserRecordType.SendHeart, req.ReceiverIds.Count);
            foreach (var friend in FindFriends(req.ReceiverIds)) friend.LastHeartSendingTime = TimeModule.UtcNow();
        }
        req.ReplyResult(send.Success);
    }
}
