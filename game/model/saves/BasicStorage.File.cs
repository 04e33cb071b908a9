/*
 * Saves, loads and resets the game's basic state through one list of members. Serialize hands
 * Members a SavedMembers with a writer, Deserialize one with a reader, and SetDefaults one with
 * neither. Fields are passed by ref, so that the same line serves each direction. They are static,
 * so each pass works on the one shared state. Where the directions must differ, the code tests
 * file.Reader or file.Writer. The smaller methods describe one entry of a map or list, or a group
 * of members with rules of its own.
 */
using Newtonsoft.Json;

namespace Varnok.Model;

public partial class BasicStorage
{
    protected override void Serialize(JsonWriter writer) => Members(new(writer));

    protected override void Deserialize(JsonReader reader) => Members(new(reader));

    /// <summary>Sets the values of a new game. Sound, music and vibration stay as the owner of the device has set them.</summary>
    protected override void SetDefaults()
    {
        // Members resets these three along with the rest, so they are held in a tuple during the
        // call and put back after it.
        var mutes = (SoundMute, BGMMute, HapticMute);
        // With neither reader nor writer, this pass gives the members their defaults, such as 5
        // for HeartCount. It must come before the assignments below, which set the members whose
        // first value differs, such as 1 for RepeatStageCurrent; afterwards it would undo them.
        Members(new());
        (SoundMute, BGMMute, HapticMute) = mutes;

        var now = Time.LocalNow.ToClockTime();
        DifficultyLevel = DifficultyOptions.DefaultLevel;
        DifficultyUpdateTime = LastHeartUseTime = LastBatteryPackUseTime = now;
        LastVisitStoryId = StoryStorage.FIRST_REGION;
        RepeatStageCurrent = 1;
        LastSoundLoadTime = 3;
        // AddMonths keeps the day where it can; from 31 March it goes to the last day of February.
        LastUpdateRecommendedTime = Time.LocalNow.AddMonths(-1);

        // These times are long ago, so that none of them delays the first offer.
        LastSpecialOfferTime = NextSpecialOfferTime = LastAutoPopSpecialOfferDate = now.AddYears(-1);
        LastLimitedOfferTime = NextLimitedOfferTime = LastAutoPopLimitedOfferDate = now.AddYears(-1);
        LastBillingTime = now.AddYears(-1);
        LastSpecialOfferId = LastLimitedOfferId = "";
        LastCutscenePlayedButterflyCollectingEventId = LastTailorClassEventId = "";
    }

    /// <summary>Names all members in the order of the file. New ones must come at the end.</summary>
    static void Members(SavedMembers file)
    {
        // The third argument is the default. It is evaluated before the call on each pass, also
        // while writing, so it must not have side effects.
        file.Value("LangCode", ref LangCode, GetDefaultLangCode());
        // The string is the member's name in the save. The field can be renamed without harm to
        // old saves, but the string can't.
        file.Value("SoundMute", ref SoundMute);
        file.Value("BGMMute", ref BGMMute);
        file.Value("HeartCount", ref HeartCount, 5);
        // The default is the present moment, because 0 ticks would mean the first day of the year
        // 1 and a huge time since the last charge.
        file.Value("LastHeartChargeTick", ref LastHeartChargeTick, Time.UtcNow.Ticks);
        // No field holds these members any more, but older saves still contain them. Their names
        // stay at their old place in the order so that reading can step over them.
        file.Dropped("ContinuousPlayedStageId", "ContinuousStageFailed", "AccumulatedStageFailed", "LastPurchaseTime", "LastPlayTime");
        file.Value("DifficultyLevel", ref DifficultyLevel);
        file.Value("DifficultyUpdateTime", ref DifficultyUpdateTime);
        file.Dropped("IsFirstTry", "TotalLevelFailOrGiveUpCount");
        file.Value("LevelTryCount", ref LevelTryCount);
        file.RequiredList("Tutorial", Tutorial);
        file.Value("LastVisitStoryId", ref LastVisitStoryId);
        file.Value("LastVisitStoryTime", ref LastVisitStoryTime);
        file.Value("MannequinRegionVisited", ref MannequinRegionVisited);
        file.Value("MannequinRegionCutscenePlayed", ref MannequinRegionCutscenePlayed);
        file.Value("MannequinMenuSeen", ref MannequinMenuSeen);
        // Arrangement handles a single entry, in whichever direction this pass goes. The same
        // holds for the other methods that are passed to Map and Records.
        file.Map("CharacterArrangementInfo", CharacterArrangementInfo, Arrangement);
        file.Required("ReserveHeartUse", ref ReserveHeartUse);
        file.Dropped("LastStageStartTime", "LastWatchTimeForMailBoxAd", "LastWatchTimeForTodoListAd", "LastWatchTimeForBonusHeartAd",
            "LastWatchTimeForInterstitialAd", "LastWatchTimeForStageStartBonusAd", "LastWatchTimeForStageResultBonusAd", "LastWatchTimeForDailyRewardAd");
        file.Value("LastHeartUseTime", ref LastHeartUseTime);
        file.Value("LastSpecialOfferTime", ref LastSpecialOfferTime);
        file.Dropped("LastSpecialOfferBuyTime");
        file.Value("NextSpecialOfferTime", ref NextSpecialOfferTime);
        file.Value("LastBillingTime", ref LastBillingTime);
        file.Dropped("MailBoxAdWatchCount", "TodoListAdWatchCount", "DoubleBonusRewardAdWatchCount", "BonusTicketAdWatchCount",
            "BonusHeartAdCoolTime", "InterstitialAdCoolTime");
        file.Value("LastSpecialOfferId", ref LastSpecialOfferId);
        file.Value("LastSpecialOfferDuration", ref LastSpecialOfferDuration);
        file.Value("LastAutoPopSpecialOfferDate", ref LastAutoPopSpecialOfferDate);
        file.Dropped("LastSpecialOfferPIds", "SpecialOfferShownIds");
        file.Value("RepeatStageGroup", ref RepeatStageGroup);
        file.Value("RepeatStageUnlockedMainStageNumber", ref RepeatStageUnlockedMainStageNumber);
        file.Value("RepeatStageCountDownStarted", ref RepeatStageCountDownStarted);
        file.Value("RepeatStageEndTime", ref RepeatStageEndTime);
        file.Value("RepeatStageCurrent", ref RepeatStageCurrent);
        file.Value("RepeatStageLast", ref RepeatStageLast);
        file.Value("IsOnCutsceneAutoPlay", ref IsOnCutsceneAutoPlay);
        file.Dropped("ScreenshotLogoPos", "LocalPushTimes");
        // The call stands where LocalPushes has its place in the file, so it can't be moved among
        // its neighbours.
        Pushes(file);
        file.Dropped("BonusActionCount");
        // The save holds the number, so the values of this enumeration must keep theirs. Inserting
        // one in the middle would give old saves another bonus.
        file.EnumNumber("StageBonusType", ref StageBonusType);
        file.Value("LastFacebookSuggestTime", ref LastFacebookSuggestTime);
        file.Value("FacebookSuggestCount", ref FacebookSuggestCount);
        file.Value("LastPlayedNonstopEventSeason", ref LastPlayedNonstopEventSeason, "");
        file.Value("LastUpdateRecommendedTime", ref LastUpdateRecommendedTime);
        file.Map("NonstopEventProgress", NonstopEventProgress, Progress, isRequired: true);
        file.List("ReceivedNonstopEventRewards", ReceivedNonstopEventRewards);
        file.Value("InfiniteHeartEndTime", ref InfiniteHeartEndTime);
        file.Value("LastAutoPopNonstopEventDate", ref LastAutoPopNonstopEventDate);
        // This group also keeps its place in the order, though a save can lack it entirely.
        PiggyBank(file);
        file.Dropped("IsOldLocalPushCleared");
        file.Value("TimeAdjustForDev", ref TimeAdjustForDev);
        file.Value("IsEvaluated", ref IsEvaluated);
        file.Value("BatteryPackCount", ref BatteryPackCount, 5);
        file.Value("LastBatteryPackChargeTick", ref LastBatteryPackChargeTick, Time.UtcNow.Ticks);
        file.Value("ReserveBatteryPackUse", ref ReserveBatteryPackUse);
        file.Value("LastBatteryPackUseTime", ref LastBatteryPackUseTime);
        file.Dropped("LastWatchTimeForBonusBatteryPackAd", "BonusBatteryPackAdCoolTime");
        file.Value("LastButterflyCollectingEventDialogDisplayedTime", ref LastButterflyCollectingEventDialogDisplayedTime);
        file.Value("TailorClassPopupShown", ref TailorClassPopupShown);
        file.Dropped("TailorClassStartStage");
        file.Value("BoosterUpdateNotice", ref BoosterUpdateNotice);
        file.Value("HapticMute", ref HapticMute);
        file.List("ShownMailIds", ShownMailIds);
        file.Value("MailBoxOpenedTime", ref MailBoxOpenedTime);
        file.Value("IsLocalPushEnabled", ref IsLocalPushEnabled, true);
        // This end and the two after it, like InfiniteHeartEndTime above, are not final while
        // reading: EarlierEnds can replace them when the save comes from an earlier version.
        file.Value("InfiniteBoosterRocketAndButterflyEndTime", ref InfiniteBoosterRocketAndButterflyEndTime);
        file.Value("InfiniteBoosterBombEndTime", ref InfiniteBoosterBombEndTime);
        file.Value("InfiniteBoosterCubeEndTime", ref InfiniteBoosterCubeEndTime);
        file.Value("IsEvalutionReserved", ref IsEvalutionReserved);
        file.Value("LocalPushVersion", ref LocalPushVersion);
        file.Value("IsLoadingFinished", ref IsLoadingFinished);
        file.Value("LastLimitedOfferId", ref LastLimitedOfferId);
        file.Value("LastLimitedOfferDuration", ref LastLimitedOfferDuration);
        file.Value("LastAutoPopLimitedOfferDate", ref LastAutoPopLimitedOfferDate);
        file.Value("LastLimitedOfferTime", ref LastLimitedOfferTime);
        file.Value("NextLimitedOfferTime", ref NextLimitedOfferTime);
        file.Value("LastPlayedNonstopEventGroup", ref LastPlayedNonstopEventGroup, -1);
        file.Value("IsNonstopEventBegin", ref IsNonstopEventBegin);
        file.Dropped("LastWatchTimeForLevelContinueAd", "LastWatchTimeForCoinShopAd", "LevelContinueAdWatchCount", "CoinShopAdCoolTime",
            "LastWatchTimeForBonusTicketAd", "BonusTicketAdCoolTime");
        file.Value("LastSoundLoadTime", ref LastSoundLoadTime);
        file.Value("LastCutscenePlayedButterflyCollectingEventId", ref LastCutscenePlayedButterflyCollectingEventId);
        file.Value("LastTailorClassEventId", ref LastTailorClassEventId);
        file.Value("IsMagicBoxUnlocked", ref IsMagicBoxUnlocked);
        file.Value("IsCostumeDesignEventUnlocked", ref IsCostumeDesignEventUnlocked);
        file.Records("OverrideEvents", OverrideEvents, Event);
        file.Value("IsCameraPermissionRequested", ref IsCameraPermissionRequested);
        // Only reading needs this, since these members are no longer written. It comes last
        // because the members stand at the end of earlier saves, and because it overwrites end
        // times that were read above.
        if (file.Reader != null) EarlierEnds(file);
    }

    /// <summary>
    /// Reads the ends of endless lives and boosters as earlier versions have saved them, by date and by played time, and skips what else they
    /// noted about clocks. While the clock was behind, the date was the last possible one, which would never come.
    /// </summary>
    static void EarlierEnds(SavedMembers file)
    {
        // Both are filled by the calls below and must be known before the first Read, whose lambda
        // uses them to turn played time into a date.
        var (savedAt, playedTime) = (default(DateTime), default(TimeSpan));
        file.Dropped("LastStartTime");
        file.Value("LastSaveTime", ref savedAt);
        file.Dropped("PlannedTimes", "LatestTime");
        file.Value("PlayedTime", ref playedTime);
        file.Dropped("InfiniteHeartPlayedEnd", "InfiniteBoosterRocketAndButterflyPlayedEnd", "InfiniteBoosterBombPlayedEnd", "InfiniteBoosterCubePlayedEnd",
            "StartsBehind");
        Read("InfiniteHeartEnds", ref InfiniteHeartEndTime);
        Read("InfiniteBoosterRocketAndButterflyEnds", ref InfiniteBoosterRocketAndButterflyEndTime);
        Read("InfiniteBoosterBombEnds", ref InfiniteBoosterBombEndTime);
        Read("InfiniteBoosterCubeEnds", ref InfiniteBoosterCubeEndTime);

        // Replaces one end time by the latest of the saved ends. The ends are gathered in a list
        // first, because a lambda can't capture the ref parameter.
        void Read(string key, ref DateTime last)
        {
            List<DateTime> ends = [];
            file.Records(key, ends, (file, ref end) =>
            {
                TimeSpan played = default;
                file.Value("Date", ref end);
                file.Value("Played", ref played);
                // The difference is the played time that was left at the moment of saving. If the
                // game was saved at 12:00 after 10 hours of play, an end at 10.5 played hours
                // becomes 12:30. The earlier of the two dates counts, so a Date of 12:20 would
                // win, while the last possible date gives way to 12:30.
                end = DateTimeEx.Min(end, savedAt + (played - playedTime));
            });
            // Without entries, the end that Members has already read stays. The test is needed as
            // well because Max throws on an empty list of dates.
            if (ends.Count > 0) last = ends.Max();
        }
    }

    /// <summary>Handles the members of the piggy bank, which are only written while the server keeps the shop open.</summary>
    static void PiggyBank(SavedMembers file)
    {
        // The setting is asked only while writing. Reading and resetting go on regardless, so a
        // group that was saved while the shop was open is still read after it has closed.
        if (file.Writer != null && !SyncReportModule.StoreEnable) return;
        file.Value("PiggyBankProductId", ref PiggyBankProductId, "");
        file.Value("PiggyBankExpireTime", ref PiggyBankExpireTime);
        file.Dropped("LastPiggyBankBuyTime");
        file.Value("NextPiggyBankTime", ref NextPiggyBankTime);
        file.Value("LastPiggyBankAutoPopupTime", ref LastPiggyBankAutoPopupTime);
        file.Value("PiggyBankExpiredCount", ref PiggyBankExpiredCount);
        file.Value("IsPiggyBankASoldOut", ref IsPiggyBankASoldOut);
        file.Value("IsPiggyBankATimerInitialized", ref IsPiggyBankATimerInitialized);
        file.Value("IsPiggyBankBTimerInitialized", ref IsPiggyBankBTimerInitialized);
        file.Value("IsFullPiggyBankPopupped", ref IsFullPiggyBankPopupped);
    }

    /// <summary>
    /// An entry has two keys, and its value holds a nested position. Each lambda has its own file
    /// parameter, which hides the outer one, so nested members must go through the one that Object
    /// hands in.
    /// </summary>
    static void Arrangement(SavedMembers file, ref SavedMembers.Entry<string, string, Character.ArrangementInfo> entry)
    {
        file.Required("Key1", ref entry.Key1);
        file.Required("Key2", ref entry.Key2);
        file.Object("Value", ref entry.Value, (file, ref info) =>
        {
            file.Value("UseCellCenter", ref info.UseCellCenter, true);
            file.Object("Position", ref info.Position, (file, ref position) =>
            {
                file.Required("X", ref position.x);
                file.Required("Y", ref position.y);
            });
            // Saved by name, so the values of this enumeration may change their order but not
            // their names.
            file.EnumName("Direction", ref info.Direction);
        });
    }

    /// <summary>Handles the reminders. A broken entry only ends their list, because they aren't worth losing the whole save.</summary>
    static void Pushes(SavedMembers file)
    {
        // Writing and resetting use the ordinary Map. For reading, TryProperty wants a function
        // that returns the entry, while Push changes it by ref, so the lambda joins the two.
        if (file.Reader == null) file.Map("LocalPushes", LocalPushes, Push);
        else file.Reader.TryProperty("LocalPushes", LocalPushes, entry =>
        {
            Push(file, ref entry);
            return entry;
        });
    }

    static void Push(SavedMembers file, ref Pair<int, LocalPush> entry)
    {
        // An entry that is being read has no push yet, so one is created and stored in the entry.
        // While writing, the existing one is used.
        var push = entry.Value ??= new();
        file.Required("Key", ref entry.Key);
        // The push repeats the key of its entry, but the file holds it only once. The copy must
        // follow the line that reads the key, or a loaded push would get the default key.
        push.Key = entry.Key;
        file.Required("Date", ref push.Date);
        file.Required("StrKey", ref push.StrKey);
        file.Required("Arg1", ref push.Arg1);
        file.Required("Arg2", ref push.Arg2);
        file.Value("BadgeNumber", ref push.BadgeNumber);
    }

    /// <summary>
    /// Handles the progress in one event, with the map's key beside it.
    /// </summary>
    static void Progress(SavedMembers file, ref Pair<string, NonstopEventDataManager.EventProgressData> entry)
    {
        file.Required("Key", ref entry.Key);
        file.Object("Value", ref entry.Value, (file, ref progress) =>
        {
            file.Required("Phase", ref progress.Phase);
            file.Required("Level", ref progress.Level);
            file.Required("Group", ref progress.Group);
            file.Required("IsStageCleared", ref progress.IsStageCleared);
            file.Required("IsStageFailed", ref progress.IsStageFailed);
            file.Required("IsAllCompleted", ref progress.IsAllCompleted);
            // Unlike the members before it, this one may be missing. The notice then counts as
            // shown, so that it doesn't appear for entries saved without it.
            file.Value("IsEndNoticeShown", ref progress.IsEndNoticeShown, true);
        });
    }

    /// <summary>
    /// Handles one row of OverrideEvents. The order of the calls is the order of the members in the
    /// file, as in Members.
    /// </summary>
    static void Event(SavedMembers file, ref EventInfoRowV2 row)
    {
        file.Required("Id", ref row.Id);
        file.Required("Type", ref row.Type);
        // These times are written as readable text, because developers edit them by hand.
        file.Required<DateTime>("Begin", ref row.Begin);
        // The type argument is spelled out as for Begin. Keep it on both, so that the two times
        // have the same form.
        file.Required<DateTime>("End", ref row.End);
        file.Required("Active", ref row.Active);
        file.Required("IsClockTime", ref row.IsClockTime);
        file.Required("ArgsForClient", ref row.ArgsForClient);
    }
}
