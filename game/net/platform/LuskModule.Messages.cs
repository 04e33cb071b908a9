using Newtonsoft.Json.Linq;

namespace Varnok;

public partial class LuskModule
{
    /// <summary>How far a login had come.</summary>
    public enum AuthStep { None, EnterLusk, Login, Guest }

    /// <summary>A profile on a social network, whichever it is.</summary>
    public sealed record FacebookUserInfo : HvPLuskUserInfo
    {
        public FacebookUserInfo(HvPLuskUserInfo user) : base(user) { }

        /// <summary>Neighbours go by the names that they have in the story.</summary>
        public string? DisplayName => GameDB.CharacterTable.Find(SubId)?.LocalizedName ?? Name;
    }

    /// <param name="PriceAmountMicros">In millionths of the currency.</param>
    public sealed record ProductInfo(string ProductId, long PriceAmountMicros, string LocalizedDescription, string LocalizedPrice,
        string LocalizedTitle, string PriceCurrencyCode);

    /// <summary>The receipt of a completed payment.</summary>
    public sealed record BillingInformation(string ProductId, string StampToken, string ServicePayload);

    public class LoginFinished : SuccessMessageBase
    {
        public QoErrorCode ErrorCode;
        public AuthStep Step;
    }

    public abstract class LuskResultMessageBase : SuccessMessageBase
    {
        public HvPResult Result = new();

        public QoErrorCode ErrorCode => (QoErrorCode)Result.ErrorCode;
    }

    /// <summary>A logout or a deletion has ended.</summary>
    public class LogoutFinished : LuskResultMessageBase;

    /// <summary>The login that was begun while the game loaded; a usual one follows.</summary>
    public class OnLoadingLoginFailed : LuskResultMessageBase;

    /// <summary>The platform knows nobody here yet, so a login follows.</summary>
    public class EnterLuskFinished : MessageBase;

    /// <summary>Somebody is logged in; who it is comes next.</summary>
    public class AuthFinished : MessageBase;

    /// <summary>Asks the platform anew; the answer stands in <see cref="IsMaintenance"/>.</summary>
    public class IsMaintenanceReq : RequestBase;

    /// <summary>The player has switched to another account.</summary>
    public class AccountChanged : MessageBase;

    public class AccountLinkResult : MessageBase
    {
        public bool Result;
    }

    public class AccountUnlinkResult : MessageBase
    {
        public bool Result;
    }

    public class FacebookUserInfoReceived : MessageBase
    {
        public required FacebookUserInfo UserInfo;
    }

    /// <summary>All pages have come.</summary>
    public class FacebookFriendsReceived : MessageBase
    {
        public string FacebookId = "";
        public List<FacebookUserInfo> Friends = [];
    }

    public class LuskProductInfoUpdated : MessageBase
    {
        public List<ProductInfo> LuskProducts = [];
    }

    public abstract class LuskBillingResultMessageBase : MessageBase
    {
        public HvPLuskBillingResult Result = new();

        public QoErrorCode ErrorCode => (QoErrorCode)Result.ErrorCode;
    }

    public class BillingResult : LuskBillingResultMessageBase
    {
        /// <summary>None unless the payment is completed.</summary>
        public BillingInformation? Information;
    }

    public class BillingRestoreResult : LuskBillingResultMessageBase
    {
        /// <summary>None when the restore failed.</summary>
        public List<BillingInformation>? Informations;
    }

    public class NotificationReceived : MessageBase
    {
        public required JToken ReceiveNotification;
    }

    public class BannerClicked : MessageBase
    {
        public string LandInfo = "";
    }

    public class BannerFailed : MessageBase
    {
        public required HvPResult Result;
    }

    public class BannerDismissed : MessageBase;

    public class OfferwallClosed : MessageBase
    {
        public required HvPLuskCloseResult Result;
    }
}
