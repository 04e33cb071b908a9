namespace Varnok;

// The part of the module with the values that are saved in the stash.
public partial class SpecialCostumeEventModule
{
    const string KEY = "SPECIAL_COSTUME_EVENT_";

    /// <summary>The ID of the player's event; empty without one.</summary>
    public string EventId { get => StashStorage.GetString(KEY + "ID", "") ?? ""; private set => StashStorage.SetString(KEY + "ID", value); }
    public bool IsRewarded { get => StashStorage.GetInt(KEY + "REWARDED", 0) == 1; private set => StashStorage.SetBool(KEY + "REWARDED", value); }
    public int StageClearCount { get => StashStorage.GetInt(KEY + "COUNT", 0); set => StashStorage.SetInt(KEY + "COUNT", value); }
    public int StageClearMaxCount { get => StashStorage.GetInt(KEY + "MAX_COUNT", 0); private set => StashStorage.SetInt(KEY + "MAX_COUNT", value); }

    public DateTime EndDate
    {
        get => StashStorage.GetDateTime(KEY + "END_DATE", Time.LocalNow.AddYears(-1));
        private set => StashStorage.SetDateTime(KEY + "END_DATE", value);
    }

    /// <summary>The last of the <see cref="POPUP_PROGRESS"/> values for which the dialog has opened; -1 before the first.</summary>
    static int Progress { get => StashStorage.GetInt(KEY + "PROGRESS", -1); set => StashStorage.SetInt(KEY + "PROGRESS", value); }
    static string RewardId { get => StashStorage.GetString(KEY + "REWARD_ID", "") ?? ""; set => StashStorage.SetString(KEY + "REWARD_ID", value); }

    /// <summary>The number of wins that the dialog showed last. Its gauge rises from there.</summary>
    static int LastStageClearCount { get => StashStorage.GetInt(KEY + "LAST_COUNT", 0); set => StashStorage.SetInt(KEY + "LAST_COUNT", value); }

    /// <summary>The IDs of the events that the player has begun, the latest one last.</summary>
    static string[] ReceivedEventIds
    {
        get => (StashStorage.GetString(KEY + "RECEIVED_IDS", "") ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries);
        set => StashStorage.SetString(KEY + "RECEIVED_IDS", string.Join('|', value));
    }
}
