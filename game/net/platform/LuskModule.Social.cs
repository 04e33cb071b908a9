namespace Varnok;

// The part of the module that links accounts to social networks, and gets the profile and friends from there.
public partial class LuskModule
{
    readonly HashSet<QoSnsType> connectedSns = [];
    bool isConnectAccount;
    int hasNext;
    string friendFilter = "";
    FacebookFriendsReceived facebookFriendsReceivedMsg = new();

    public bool IsSnsConnected(QoSnsType snsType) => connectedSns.Contains(snsType);

    /// <summary>Links the account to a social network and sends the result as a message. False when there is nothing to do.</summary>
    public bool ConnectToSns(QoSnsType snsType, bool addAppleLoginType)
    {
        if (IsGuest) return ShowAccountMenu(snsType, addAppleLoginType);
        if (!IsLogined || IsSnsConnected(snsType)) return false;
        Lusk.SnsConnect(snsType, result => OnSnsConnected(snsType, result.IsSuccess));
        return true;
    }

    /// <summary>Unlinks the account from a social network. If the player logged in through that network, this is a logout.</summary>
    public bool DisconnectFromSns(QoSnsType snsType)
    {
        if (!IsLogined || !IsSnsConnected(snsType)) return false;
        if (CurrentLoginType != (QoLoginType)snsType) return SnsDisconnect(snsType);
        Logout();
        return true;
    }

    public bool SnsDisconnect(QoSnsType snsType)
    {
        if (!IsSnsConnected(snsType)) return false;
        Lusk.SnsDisconnect(snsType, result =>
        {
            if (result.IsSuccess) connectedSns.Remove(snsType);
            new AccountUnlinkResult { Result = result.IsSuccess }.Dispatch();
        });
        return true;
    }

    /// <summary>Lets a guest link or switch the account. False for other players, or when the menu is already open.</summary>
    public bool ShowAccountMenu()
    {
        if (isConnectAccount || !IsGuest) return false;
        isConnectAccount = true;
        Lusk.ShowAccountMenu(OnConnectAccount);
        return true;
    }

    /// <inheritdoc cref="ShowAccountMenu()"/>
    public bool ShowAccountMenu(QoSnsType snsType, bool addAppleLoginType)
    {
        if (isConnectAccount || !IsGuest) return false;
        Lusk.SetOptions(new(addAppleLoginType ? [(QoLoginType)snsType, QoLoginType.Apple] : [(QoLoginType)snsType]));
        return ShowAccountMenu();
    }

    public void CheckSnsConnected()
    {
        if (CurrentLoginType == QoLoginType.Guest) return;
        Lusk.GetSnsConnectionStatus(result =>
        {
            if (!result.IsSuccess) return;
            foreach (var status in result.List)
                if (status is { IsConnect: true, Name: "facebook" or "twitter" })
                    OnSnsConnected(status.Name == "facebook" ? QoSnsType.FaceBook : QoSnsType.Twitter, isLinked: true);
        });
    }

    /// <summary>Requests the player's profile, sent as <see cref="FacebookUserInfoReceived"/>, and then the friends.</summary>
    public void GetSnsUserInfo(QoSnsType snsType) => Lusk.GetSnsUserInfo(snsType, result =>
    {
        if (!result.IsSuccess)
        {
            DelayedRetry(RETRY_DELAY, () => GetSnsUserInfo(QoSnsType.FaceBook));
            return;
        }
        GetSnsFriendsStart(QoSnsType.FaceBook, result.UserInfo.SubId, QorAccount.FRIEND_FILTER_TYPE_FRIENDS);
        new FacebookUserInfoReceived { UserInfo = new(result.UserInfo) }.Dispatch();
    });

    /// <summary>Requests the player's friends, and sends <see cref="FacebookFriendsReceived"/> when all are there.</summary>
    public void GetSnsFriendsStart(QoSnsType snsType, string userId, string filter)
    {
        ResetRetryCount();
        hasNext = 0;
        friendFilter = filter;
        facebookFriendsReceivedMsg = new() { FacebookId = userId };
        GetSnsFriendsContinue(snsType);
    }

    void GetSnsFriendsContinue(QoSnsType snsType) => Lusk.GetFriends(snsType, hasNext, friendFilter, OnGetFriendListFaceBook);

    void OnGetFriendListFaceBook(HvPLuskFriendsResult page)
    {
        if (!page.IsSuccess)
        {
            DelayedRetry(RETRY_DELAY, () => GetSnsFriendsContinue(QoSnsType.FaceBook));
            return;
        }
        hasNext = page.HasNext;
        LogSystem.Info($"LuskModule.OnGetFriendListFaceBook: count={page.Friends.Count} hasNext={hasNext}");
        var friends = facebookFriendsReceivedMsg.Friends;
        foreach (var friend in page.Friends)
            if (friend.Qosn.ToString() != Qosn && !friends.Exists(known => known.Qosn == friend.Qosn))
                friends.Add(new(friend));
        if (hasNext == 1) GetSnsFriendsContinue(QoSnsType.FaceBook);
        else facebookFriendsReceivedMsg.Dispatch();
    }

    void OnConnectAccount(HvPLuskLoginResult result)
    {
        isConnectAccount = false;
        if (result is { IsSuccess: true, LoginResultType: HvPLuskLoginResult.Kind.Change })
        {
            ClearUserInformation();
            new AccountChanged().Dispatch();
            PushInit();
            Lusk.GetUserInfo(OnGetUserInfo);
            return;
        }
        new AccountLinkResult { Result = result.IsSuccess }.Dispatch();
        if (result.IsSuccess) CheckSnsConnected();
    }

    void OnSnsConnected(QoSnsType snsType, bool isLinked)
    {
        if (isLinked)
        {
            ResetRetryCount();
            connectedSns.Add(snsType);
            GetSnsUserInfo(snsType);
        }
        new AccountLinkResult { Result = isLinked }.Dispatch();
    }
}
