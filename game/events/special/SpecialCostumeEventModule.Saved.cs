namespace Varnok;

// What the stash remembers of the player's event.
public partial class SpecialCostumeEventModule
{
    const string KEY = "SPECIAL_COSTUME_EVENT_";

    /// <summary>Empty without an event.</summary>
    public string EventId { get => StashStorage.GetString(KEY + "ID", "") ?? ""; private set => StashStorage.SetString(KEY + "ID", value); }
    public bool IsRewarded { get => StashStorage.GetInt(KEY + "REWARDED", 0) == 1; private set => StashStorage.SetBool(KEY + "REWARDED", value); }
    public int StageClearCount { get => StashStorage.GetInt(KEY + "COUNT", 0); set => StashStorage.SetInt(KEY + "COUNT", value); }
    public int StageClearMaxCount { get => StashStorage.GetInt(KEY + "MAX_COUNT", 0); private set => StashStorage.SetInt(KEY + "MAX_COUNT", value); }

    public DateTime EndDate
    {
        get => StashStorage.GetDateTime(KEY + "END_DATE", Time.LocalNow.AddYears(-1));
        private set => StashStorage.SetDateTime(KEY + "END_DATE", value);
    }

    /// <summary>The last threshold for which the dialog has opened.</summary>
    static int Progress { get => StashStorage.GetInt(KEY + "PROGRESS", -1); set => StashStorage.SetInt(KEY + "PROGRESS", value); }
    static string RewardId { get => StashStorage.GetString(KEY + "REWARD_ID", "") ?? ""; set => StashStorage.SetString(KEY + "REWARD_ID", value); }

    /// <summary>What the dialog showed last: its gauge rises from there.</summary>
    static int LastStageClearCount { get => StashStorage.GetInt(KEY + "LAST_COUNT", 0); set => StashStorage.SetInt(KEY + "LAST_COUNT", value); }

    /// <summary>The events that the player has begun, the latest last.</summary>
    static string[] ReceivedEventIds
    {
        get => (StashStorage.GetString(KEY + "RECEIVED_IDS", "") ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries);
        set => StashStorage.SetString(KEY + "RECEIVED_IDS", string.Join('|', value));
    }
}
