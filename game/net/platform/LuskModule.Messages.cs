using Newtonsoft.Json.Linq;

namespace Varnok;

public partial class LuskModule
{
    public enum AuthStep { None, EnterLusk, Login, Guest }

    /// <summary>A player's profile on a social network of any kind.</summary>
    public sealed record FacebookUserInfo : HvPLuskUserInfo
    {
        public FacebookUserInfo(HvPLuskUserInfo user) : base(user) { }

        /// <summary>The name to show. Neighbours, who are characters of the story, have the name from the game.</summary>
        public string? DisplayName => GameDB.CharacterTable.Find(SubId)?.LocalizedName ?? Name;
    }

    /// <param name="PriceAmountMicros">The price in millionths of the currency.</param>
    public sealed record ProductInfo(string ProductId, long PriceAmountMicros, string LocalizedDescription, string LocalizedPrice,
        string LocalizedTitle, string PriceCurrencyCode);

    /// <summary>The receipt of a completed payment, which the game server checks.</summary>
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

    /// <summary>Sent when a logout or the deletion of an account has ended.</summary>
    public class LogoutFinished : LuskResultMessageBase;

    /// <summary>Sent when the login that began while the game loaded has failed. An ordinary login follows.</summary>
    public class OnLoadingLoginFailed : LuskResultMessageBase;

    /// <summary>Sent when the platform has started but nobody was logged in before. A login follows.</summary>
    public class EnterLuskFinished : MessageBase;

    /// <summary>Sent when the player is logged in. The account's details are requested next.</summary>
    public class AuthFinished : MessageBase;

    /// <summary>Asks the platform whether it is under maintenance. After the reply, <see cref="IsMaintenance"/> has the answer.</summary>
    public class IsMaintenanceReq : RequestBase;

    /// <summary>Sent when the player has switched to another account.</summary>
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

    /// <summary>Sent when the whole list of friends has been received.</summary>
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
        /// <summary>The receipt; null unless the payment is completed.</summary>
        public BillingInformation? Information;
    }

    public class BillingRestoreResult : LuskBillingResultMessageBase
    {
        /// <summary>The receipts of the purchases that were found; null when the restore failed.</summary>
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
