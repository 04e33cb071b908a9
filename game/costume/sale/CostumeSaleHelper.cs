namespace Varnok;

/// <summary>Whether a costume on sale may be offered and bought, by the feat that its row asks for.</summary>
public static class CostumeSaleHelper
{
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

    /// <summary>Nothing for what is not on sale.</summary>
    public static CostumeSalePrice GetPrice(string uniqueKey) => Find(uniqueKey)?.Price ?? default;

    /// <summary>Its row makes sense.</summary>
    public static bool IsValid(string uniqueKey)
    {
        if (Find(uniqueKey) is not { } row || !row.Price.IsValid()) return false;
        var wanted = row.UserRecordData;
        return wanted.Type switch
        {
            UserRecordType.ClearEpisode => UserRecordData.ConvertEpisodeNameToInt(wanted.EpisodeName) > 0,
            UserRecordType.ConnectFacebook => wanted.IntArg == 1,
            UserRecordType.None or > UserRecordType.WatchAdvertisement => true,
            _ => wanted.IntArg > 0
        };
    }

    /// <summary>The player has done what it asks for.</summary>
    public static bool IsUnlocked(string uniqueKey)
    {
        if (Find(uniqueKey) is not { } row) return false;
        var wanted = row.UserRecordData;
        if (wanted.Type == UserRecordType.None) return true;
        if (wanted.Type > UserRecordType.WatchAdvertisement) return false;
        var done = UserRecord.Get(wanted.Type);
        if (wanted.Type != UserRecordType.ClearEpisode) return done.IntArg >= wanted.IntArg;

        UserRecordData.ParseEpisodeName(wanted.EpisodeName, out var wantedChapter, out var wantedEpisode);
        UserRecordData.ParseEpisodeName(done.EpisodeName, out var chapter, out var episode);
        return wantedChapter > 0 && chapter > 0 && (chapter, episode).CompareTo((wantedChapter, wantedEpisode)) >= 0;
    }

    /// <summary>From 0 to 1.</summary>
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
        return all <= 0 ? 0 : Math.Min((float)part / all, 1);
    }

    /// <summary>Tells the player what to do.</summary>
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

    static CostumeSaleRow? Find(string uniqueKey) =>
        !string.IsNullOrEmpty(uniqueKey) && CostumeSaleDB.Exist(uniqueKey, false) ? CostumeSaleDB.GetRow(uniqueKey) : null;
}
