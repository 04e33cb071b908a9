using Newtonsoft.Json.Linq;

namespace Varnok;

/// <summary>The platform's error codes that the game handles.</summary>
public enum QoErrorCode
{
    Success = 0,
    Maintenance = -9,

    /// <summary>The player has asked to delete the account, and can still change their mind.</summary>
    Withdrawing = 1301,
    InvalidNetwork = 10004,
    LoginCanceled = 10006,
    NetworkCanceled = 10007,
    NetworkTimeout = 10008,
    NetworkUnavailable = 10009,
    ConnectionLost = 10010,
    AlreadyLogined = 10011,
    NoPromotion = 95001,
}

/// <summary>The part of a promotion that an answer is about.</summary>
public enum QoRequestTypeTag { None, PromotionShown = 50, PromotionMeta = 54, PromotionProductId = 55 }

/// <summary>The result of a request to the publisher's platform.</summary>
public class HvPResult
{
    public const int SUCCESS = (int)QoErrorCode.Success;
    public const int MAINTENANCE = (int)QoErrorCode.Maintenance;

    public int ErrorCode;
    public string ErrorText = "";
    public string ErrorDetail = "";
    public QoRequestTypeTag RequestTag;
    public JToken? ResultJson;

    public bool IsSuccess => ErrorCode == SUCCESS;
}

public class HvPLuskResult : HvPResult;

public class HvPLuskLoginResult : HvPResult
{
    /// <summary>What the login did. <see cref="Change"/> means that the player has switched to another account.</summary>
    public enum Kind { Login, Link, Change }

    public Kind LoginResultType;
}

/// <summary>The account that is logged in, or its profile on a social network.</summary>
public class HvPLuskUserInfoResult : HvPResult
{
    /// <summary>The account's serial number on the platform.</summary>
    public long Qosn;

    /// <summary>The secret that proves to the game server whose account it is. Never log it.</summary>
    public string Token = "";
    public string QorCode = "";
    public HvPLuskUserInfo UserInfo = new();
}

/// <summary>One page of the list of friends.</summary>
public class HvPLuskFriendsResult : HvPResult
{
    public List<HvPLuskUserInfo> Friends = [];

    /// <summary>1 while more pages follow; 0 on the last.</summary>
    public int HasNext;
}

/// <summary>The result of linking an account to a social network, or of unlinking it.</summary>
public class HvPLuskAuthResult : HvPResult;

public class HvPLuskAuthConnectionStatusListResult : HvPResult
{
    /// <param name="Name">The social network's name in lower case.</param>
    public sealed record Status(string Name, QoSnsType Type, bool IsConnect);

    public List<Status> List = [];
}

public class HvPLuskCloseResult : HvPResult
{
    public const string OFFERWALL = "offerwall";

    public string ScreenName = "";
}

public class HvPLuskPromotionResult : HvPResult;

public class HvPLuskPromotionShowContentClickResult : HvPResult
{
    public string ProductId = "";
    public string Meta = "";
}

public class HvPLuskAppTrackingPermissionResult : HvPResult
{
    public int Status;
}
