namespace Varnok.Model;

/// <summary>
/// The main save file: settings, lives, difficulty, town visits, offers and events. All game code reads and writes these fields directly
/// and then asks for <c>StorageModule.Save&lt;BasicStorage&gt;()</c>. Times come from <see cref="TimeModule"/>, some of them universal.
/// </summary>
public partial class BasicStorage : LocalJsonStorage
{
    // Settings.
    /// <summary>The name of a <see cref="Varnok.LangCode"/>; read it with <see cref="GetLangCode"/>.</summary>
    public static string? LangCode;
    public static bool SoundMute, BGMMute, HapticMute;
    public static bool IsLocalPushEnabled;

    // Lives, and the battery packs of the photo studio. Ticks are of universal time.
    public static int HeartCount, BatteryPackCount;
    public static long LastHeartChargeTick, LastBatteryPackChargeTick;
    /// <summary>Whether a life or pack is set aside for the running stage; a win gives it back.</summary>
    public static bool ReserveHeartUse, ReserveBatteryPackUse;
    public static DateTime LastHeartUseTime, LastBatteryPackUseTime;
    public static DateTime InfiniteHeartEndTime;
    public static DateTime InfiniteBoosterRocketAndButterflyEndTime, InfiniteBoosterBombEndTime, InfiniteBoosterCubeEndTime;

    // How hard the stages are.
    public static int DifficultyLevel;
    public static DateTime DifficultyUpdateTime;
    /// <summary>The number of tries at the current stage.</summary>
    public static int LevelTryCount;
    public static DateTime LastBillingTime;

    // The town.
    /// <summary>Ids of the tutorials that are done.</summary>
    public static readonly List<string> Tutorial = [];
    /// <summary>The region that the player visited last. It may be an old id, so read it with <see cref="GetLastVisitRegionId"/>.</summary>
    public static string? LastVisitStoryId;
    public static DateTime LastVisitStoryTime;
    public static bool MannequinRegionVisited, MannequinRegionCutscenePlayed, MannequinMenuSeen;
    /// <summary>
    /// Where characters stand, by the key of a region's map and the character's id. Write it with
    /// <see cref="UpdateCharacterArrangementInfo"/>.
    /// </summary>
    public static readonly Dictionary<string, string, Character.ArrangementInfo> CharacterArrangementInfo = new();
    public static bool IsOnCutsceneAutoPlay;

    // Repeat stages, between two episodes.
    public static string? RepeatStageGroup;
    public static int RepeatStageUnlockedMainStageNumber;
    public static bool RepeatStageCountDownStarted;
    public static DateTime RepeatStageEndTime;
    /// <summary>The repeat stage to play next, and the one whose progress was shown last.</summary>
    public static int RepeatStageCurrent, RepeatStageLast;

    // The present at the beginning of a stage, for watching an advert.
    public static BonusType StageBonusType;
    /// <summary>Whether the next stage begins with the present in <see cref="StageBonusType"/>. This isn't saved.</summary>
    public static bool UseStageBonus;

    // Offers.
    public static string? LastSpecialOfferId, LastLimitedOfferId;
    public static TimeSpan LastSpecialOfferDuration, LastLimitedOfferDuration;
    public static DateTime LastSpecialOfferTime, LastLimitedOfferTime;
    public static DateTime NextSpecialOfferTime, NextLimitedOfferTime;
    /// <summary>When the offer last opened by itself.</summary>
    public static DateTime LastAutoPopSpecialOfferDate, LastAutoPopLimitedOfferDate;

    // The piggy bank.
    public static string? PiggyBankProductId;
    public static DateTime PiggyBankExpireTime, NextPiggyBankTime, LastPiggyBankAutoPopupTime;
    public static int PiggyBankExpiredCount;
    public static bool IsPiggyBankASoldOut, IsPiggyBankATimerInitialized, IsPiggyBankBTimerInitialized, IsFullPiggyBankPopupped;

    // Reminders and mail.
    public static readonly Dictionary<int, LocalPush> LocalPushes = [];
    public static int LocalPushVersion;
    public static readonly HashSet<long> ShownMailIds = [];
    public static DateTime MailBoxOpenedTime;

    // The photo studio.
    public static string? LastPlayedNonstopEventSeason;
    public static int LastPlayedNonstopEventGroup;
    public static readonly Dictionary<string, NonstopEventDataManager.EventProgressData> NonstopEventProgress = [];
    public static readonly HashSet<string> ReceivedNonstopEventRewards = [];
    public static DateTime LastAutoPopNonstopEventDate;
    public static bool IsNonstopEventBegin;

    // Other events.
    public static DateTime LastButterflyCollectingEventDialogDisplayedTime;
    public static string? LastCutscenePlayedButterflyCollectingEventId, LastTailorClassEventId;
    public static bool TailorClassPopupShown;
    public static bool IsMagicBoxUnlocked, IsCostumeDesignEventUnlocked;

    // Questions and notices that the player has seen.
    public static DateTime LastFacebookSuggestTime;
    public static int FacebookSuggestCount;
    public static DateTime LastUpdateRecommendedTime;
    public static bool IsEvaluated, IsEvalutionReserved;
    public static bool BoosterUpdateNotice;
    public static bool IsCameraPermissionRequested;

    // Start-up.
    public static bool IsLoadingFinished;
    /// <summary>The seconds that loading the sounds took last time, which set the pace of the loading bar.</summary>
    public static float LastSoundLoadTime;

    // For developers.
    /// <summary>How far developers have shifted the clock of offers, the piggy bank and costumes.</summary>
    public static TimeSpan TimeAdjustForDev;
    /// <summary>Events that developers use in place of the server's own list.</summary>
    public static readonly List<EventInfoRowV2> OverrideEvents = [];

    public BasicStorage() => UseIndentedFormat = true;

    public override string SavePath => "Storage.json";
    public override bool IOSBackupFlag => false;

    /// <summary>Returns the saved language, or else the device's.</summary>
    public static LangCode GetLangCode() => Enum.TryParse<LangCode>(LangCode, out var code) && Enum.IsDefined(code) ? code : I18N.GetSystemLangCode();

    public static string GetDefaultLangCode() => I18N.GetSystemLangCode().ToString();

    public static void UpdateCharacterArrangementInfo(string key, string characterId, Character.ArrangementInfo info)
    {
        CharacterArrangementInfo.Add(key, characterId, info);
        StorageModule.Save<BasicStorage>();
    }

    /// <summary>Returns the region that the player visited last; empty before the first visit.</summary>
    public static string GetLastVisitRegionId() => string.IsNullOrEmpty(LastVisitStoryId) ? "" : StoryStorage.GetCorrectedRegionId(LastVisitStoryId);
}
