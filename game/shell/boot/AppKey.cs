namespace Varnok;

/// <summary>Names, ids and addresses by which stores, adverts and other services know the game; empty where there is none.</summary>
public static class AppKey
{
    public const string BUNDLE_ID = "net.tessaly.game";
    public const string PRODUCT_NAME = "Tessaly Town";

    /// <summary>The address of the game's page in the store.</summary>
    public const string STORE_PAGE = "";

    /// <summary>The address of the legal notice that some countries require in a shop.</summary>
    public const string SHOP_NOTICE_PAGE = "";

    public const string ADMOB_APP_ID = "tessaly";
    public const string BONUS_BATTERY_PACK_AD_UNIT_ID = "bonus-battery-pack";
    public const string BONUS_COSTUME_AD_UNIT_ID = "bonus-costume";
    public const string BONUS_HEART_AD_UNIT_ID = "bonus-heart";
    public const string BONUS_MOVE_AD_UNIT_ID = "bonus-move";
    public const string BONUS_TICKET_AD_UNIT_ID = "bonus-ticket";
    public const string COIN_SHOP_AD_UNIT_ID = "coin-shop";
    public const string DAILY_REWARD_AD_UNIT_ID = "daily-reward";
    public const string DOUBLE_BONUS_REWARD_AD_UNIT_ID = "double-bonus-reward";
    public const string LEVEL_CONTINUE_AD_UNIT_ID = "level-continue";
    public const string MAIL_BOX_AD_UNIT_ID = "mail-box";
    public const string TODO_LIST_AD_UNIT_ID = "todo-list";

    public const string PUSH_PUSH_SENDER_ID = "";

    public const string ACHIEVEMENT_STAGE_1_CLEAR = "";
    public const string ACHIEVEMENT_STAGE_13_CLEAR = "";
    public const string ACHIEVEMENT_STAGE_31_CLEAR = "";
    public const string ACHIEVEMENT_STAGE_35_CLEAR = "";
    public const string ACHIEVEMENT_ZONE_1_CLEAR = "";
    public const string ACHIEVEMENT_ZONE_2_CLEAR = "";
    public const string ACHIEVEMENT_ZONE_3_CLEAR = "";
    public const string ACHIEVEMENT_ZONE_4_CLEAR = "";
    public const string ACHIEVEMENT_UNLOCK_CHAMPION = "";
    public const string ACHIEVEMENT_UNLOCK_EDITOR = "";
    public const string ACHIEVEMENT_UNLOCK_CLASSIC = "";
    public const string ACHIEVEMENT_UNLOCK_ALL_CHARACTER = "";
    public const string ACHIEVEMENT_PUBLISH_MAP = "";
    public const string ACHIEVEMENT_PLAY_RANDOM_STAGE = "";
    public const string LEADERBOARD_TOTAL_SCORE = "";

    /// <summary>The address where players find news and videos about the game.</summary>
    public const string VIDEO_CHANNEL_URL = "";

    /// <summary>The address of the developers' own content. The setting "PersonalBundle" names a folder there.</summary>
    public const string PERSONAL_BUNDLE_URL = "";

    public const string DEV_SERVER_HOST = "";
    public const string LIVE_SERVER_HOST = "";

    /// <summary>The address of a folder on the web that names the server for each version of the game.</summary>
    public static string ServerSignPostUrl { get; set; } = "";

    public static string GetOfficialPageUrl(LangCode language) => "";

    /// <summary>The password with which the team's builds log in without an account; null for none.</summary>
    public static string? AdminSecret => null;
}
