/*
 * Looks up a costume's row by its unique key and compares the record that the row asks for with
 * the player's own from UserRecord. The lookups go through Find, so an empty or unknown key ends
 * as an empty price, a locked costume, no progress or the default text. Nothing is kept between
 * calls. The methods share one reading of the record types: None asks for nothing, and those after
 * WatchAdvertisement can't be fulfilled.
 */
namespace Varnok;

/// <summary>Decides whether a costume on sale is offered and unlocked. Its table row may ask for an achievement.</summary>
public static class CostumeSaleHelper
{
    /// <summary>
    /// These are text ids for GetLockedText. The episode text is formatted with chapter and
    /// episode, the level text with the level, and the default and Facebook texts with nothing; the
    /// others get the required count first and the player's count second.
    /// </summary>
    public const string COSTUME_LOCKED_NOTICE_DEFAULT = "desc_costumeLocked";
    public const string COSTUME_LOCKED_NOTICE_EPISODE = "desc_costumeUnlockEpisode";
    public const string COSTUME_LOCKED_NOTICE_LEVEL = "desc_costumeLockedLevel";
    public const string COSTUME_LOCKED_NOTICE_ATTENDANCE = "desc_costumeLockedAttendance";
    public const string COSTUME_LOCKED_NOTICE_COIN = "desc_costumeLockedCoin";
    public const string COSTUME_LOCKED_NOTICE_BUTTERFLY = "desc_costumeLockedButterfly";
    public const string COSTUME_LOCKED_NOTICE_FACEBOOK = "desc_costumeLockedFacebook";
    public const string COSTUME_LOCKED_NOTICE_HEART = "desc_costumeLockedHeart";
    public const string COSTUME_LOCKED_NOTICE_SNAPSHOT = "desc_costumeLockedSnapshot";
    public const string COSTUME_LOCKED_NOTICE_ADVERTISEMENT = "desc_costumeLockedAdvertise";

    /// <summary>Returns the price; an empty one when the costume isn't on sale.</summary>
    public static CostumeSalePrice GetPrice(string uniqueKey) => Find(uniqueKey)?.Price ?? default;

    /// <summary>Whether the costume's table row has a valid price and a valid condition.</summary>
    public static bool IsValid(string uniqueKey)
    {
        if (Find(uniqueKey) is not { } row || !row.Price.IsValid()) return false;
        var wanted = row.UserRecordData;
        // What counts as valid depends on the argument that the type uses: an episode name must
        // convert to a positive number, the Facebook connection needs exactly 1, and counted types
        // need at least 1.
        return wanted.Type switch
        {
            UserRecordType.ClearEpisode => UserRecordData.ConvertEpisodeNameToInt(wanted.EpisodeName) > 0,
            UserRecordType.ConnectFacebook => wanted.IntArg == 1,
            UserRecordType.None or > UserRecordType.WatchAdvertisement => true,
            _ => wanted.IntArg > 0
        };
    }

    /// <summary>Whether the player has achieved what the costume asks for.</summary>
    public static bool IsUnlocked(string uniqueKey)
    {
        if (Find(uniqueKey) is not { } row) return false;
        var wanted = row.UserRecordData;
        if (wanted.Type == UserRecordType.None) return true;
        // This relies on the order of the enum: a type declared after WatchAdvertisement stays
        // locked whatever its argument is, and GetUnlockProgress returns 0 for it.
        if (wanted.Type > UserRecordType.WatchAdvertisement) return false;
        var done = UserRecord.Get(wanted.Type);
        if (wanted.Type != UserRecordType.ClearEpisode) return done.IntArg >= wanted.IntArg;

        UserRecordData.ParseEpisodeName(wanted.EpisodeName, out var wantedChapter, out var wantedEpisode);
        UserRecordData.ParseEpisodeName(done.EpisodeName, out var chapter, out var episode);
        // Tuples compare the chapter first and the episode only on a tie. If chapter 2, episode 8
        // is wanted, chapter 3, episode 1 unlocks the costume, but chapter 2, episode 7 doesn't. A
        // chapter of 0 or less on either side keeps it locked.
        return wantedChapter > 0 && chapter > 0 && (chapter, episode).CompareTo((wantedChapter, wantedEpisode)) >= 0;
    }

    /// <summary>Returns how much of the required achievement is done, from 0 to 1.</summary>
    public static float GetUnlockProgress(string uniqueKey)
    {
        if (Find(uniqueKey) is not { } row) return 0;
        var wanted = row.UserRecordData;
        if (wanted.Type == UserRecordType.None) return 1;
        if (wanted.Type > UserRecordType.WatchAdvertisement) return 0;
        var done = UserRecord.Get(wanted.Type);
        var (all, part) = wanted.Type == UserRecordType.ClearEpisode
            ? (UserRecordData.ConvertEpisodeNameToInt(wanted.EpisodeName), UserRecordData.ConvertEpisodeNameToInt(done.EpisodeName))
            : (wanted.IntArg, done.IntArg);
        // The cast keeps the fraction: 3 of 4 gives 0.75, where integers would give 0. A surplus
        // such as 9 of 4 is capped at 1, and the first test prevents a division by zero.
        return all <= 0 ? 0 : Math.Min((float)part / all, 1);
    }

    /// <summary>Returns the text that tells the player how to unlock the costume.</summary>
    public static string GetLockedText(string uniqueKey)
    {
        if (Find(uniqueKey) is not { } row) return I18N.GetText(COSTUME_LOCKED_NOTICE_DEFAULT);
        var wanted = row.UserRecordData;
        switch (wanted.Type)
        {
            case UserRecordType.ClearEpisode:
                UserRecordData.ParseEpisodeName(wanted.EpisodeName, out var chapter, out var episode);
                return I18N.GetFormatText(COSTUME_LOCKED_NOTICE_EPISODE, chapter, episode);
            case UserRecordType.ClearLevel: return I18N.GetFormatText(COSTUME_LOCKED_NOTICE_LEVEL, wanted.IntArg);
            case UserRecordType.ConnectFacebook: return I18N.GetText(COSTUME_LOCKED_NOTICE_FACEBOOK);
            case UserRecordType.GetAttendanceReward: return Counted(COSTUME_LOCKED_NOTICE_ATTENDANCE);
            case UserRecordType.UseCoin: return Counted(COSTUME_LOCKED_NOTICE_COIN);
            case UserRecordType.UseButterfly: return Counted(COSTUME_LOCKED_NOTICE_BUTTERFLY);
            case UserRecordType.SendHeart: return Counted(COSTUME_LOCKED_NOTICE_HEART);
            case UserRecordType.ShareSnapshot: return Counted(COSTUME_LOCKED_NOTICE_SNAPSHOT);
            case UserRecordType.WatchAdvertisement: return Counted(COSTUME_LOCKED_NOTICE_ADVERTISEMENT);
            default: return I18N.GetText(COSTUME_LOCKED_NOTICE_DEFAULT);
        }

        string Counted(string textId) => I18N.GetFormatText(textId, wanted.IntArg, UserRecord.Get(wanted.Type).IntArg);
    }

    /// <summary>
    /// Asks Exist before GetRow, so that callers only have to handle null.
    /// </summary>
    static CostumeSaleRow? Find(string uniqueKey) =>
        !string.IsNullOrEmpty(uniqueKey) && CostumeSaleDB.Exist(uniqueKey, false) ? CostumeSaleDB.GetRow(uniqueKey) : null;
}
