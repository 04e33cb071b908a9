using Newtonsoft.Json.Linq;

namespace Varnok;

/// <summary>The platform's codes that mean something to the game.</summary>
public enum QoErrorCode
{
    Success = 0,
    Maintenance = -9,

    /// <summary>The player asked for the account's deletion, and can still take that back.</summary>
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

/// <summary>What an answer about a promotion is about.</summary>
public enum QoRequestTypeTag { None, PromotionShown = 50, PromotionMeta = 54, PromotionProductId = 55 }

/// <summary>How a request to the publisher's platform ended.</summary>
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
    /// <summary>With <see cref="Change"/> the player has switched to another account.</summary>
    public enum Kind { Login, Link, Change }

    public Kind LoginResultType;
}

/// <summary>Who is logged in, or who that is on a social network.</summary>
public class HvPLuskUserInfoResult : HvPResult
{
    /// <summary>The account's serial number.</summary>
    public long Qosn;

    /// <summary>Proves the account to the game server. Never log it.</summary>
    public string Token = "";
    public string QorCode = "";
    public HvPLuskUserInfo UserInfo = new();
}

/// <summary>One page of friends.</summary>
public class HvPLuskFriendsResult : HvPResult
{
    public List<HvPLuskUserInfo> Friends = [];

    /// <summary>1 while more pages follow.</summary>
    public int HasNext;
}

/// <summary>Of a link or an unlink.</summary>
public class HvPLuskAuthResult : HvPResult;

public class HvPLuskAuthConnectionStatusListResult : HvPResult
{
    /// <param name="Name">The network's, in lower case.</param>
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
