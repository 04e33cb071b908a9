namespace Varnok.Model;

/// <summary>The story's save file: where the player stands, and what cut-scenes have changed in the town.</summary>
public partial class StoryStorage : LocalJsonStorage
{
    public const string FIRST_REGION = "ZirizHouse", FIRST_CHARACTER = "ziriz";

    /// <summary>The current chapter and its current episode, from 1.</summary>
    public static int CurrentAreaNumber, CurrentDayNumber;
    /// <summary>Of the current episode, in the order in which they were done.</summary>
    public static readonly List<string> CompletedDayQuests = [];
    /// <summary>Open and not yet done.</summary>
    public static readonly List<string> CurrentQuests = [];
    /// <summary>Ids of the episode rewards already given.</summary>
    public static readonly List<string> ReceivedRewards = [];
    /// <summary>Unlocked regions; some may stand under their old ids, so ask <see cref="CheckRegionUnlocked"/>.</summary>
    public static readonly List<string> UnlockedEpisodes = [];
    /// <summary>Region to characters.</summary>
    public static readonly Dictionary<string, List<string>> CharacterUnlockInfos = [];
    public static readonly List<string> SeenCutscenes = [];
    /// <summary>By the key of a region's map, one entry a prop.</summary>
    public static readonly Dictionary<string, List<PropChangeData>> PropChangeHistory = [];
    /// <summary>By chapter id.</summary>
    public static readonly Dictionary<string, StoryClearData> StoryClearInfo = [];
    /// <summary>Chapter and episode, both from 0, to the chosen group of quests.</summary>
    public static readonly Dictionary<int, int, string> QuestGroups = new();

    static readonly Dictionary<string, string> legacyToRegion = new()
    {
        ["Story01"] = "ZirizHouse",
        ["Story02"] = "ComicBookStore",
        ["Story03"] = "MarinaBeach",
        ["Story04"] = "KaylaCircus",
        ["Event01"] = "DizadaRiruva"
    };
    static readonly Dictionary<string, string> regionToLegacy = legacyToRegion.ToDictionary(pair => pair.Value, pair => pair.Key);

    public StoryStorage() => UseIndentedFormat = true;

    public override string SavePath => "StoryStorage.json";
    public override bool IOSBackupFlag => false;

    /// <summary>Five regions had other ids once; old saves, scripts and tables may still hold them.</summary>
    public static bool IsLegacyId(string regionId) => legacyToRegion.ContainsKey(regionId);
    public static string GetLegacyIdFromRegionId(string regionId) => regionToLegacy.GetValueOrDefault(regionId, "");
    public static string GetCorrectedRegionId(string regionId) => legacyToRegion.GetValueOrDefault(regionId, regionId);

    public static bool CheckRegionUnlocked(string? regionId) =>
        !string.IsNullOrEmpty(regionId) && (UnlockedEpisodes.Contains(regionId) || UnlockedEpisodes.Contains(GetLegacyIdFromRegionId(regionId)));

    public static bool CheckCharacterUnlocked(string? regionId, string? characterId) =>
        !string.IsNullOrEmpty(regionId) && !string.IsNullOrEmpty(characterId)
        && (IsIn(regionId, characterId) || IsIn(GetLegacyIdFromRegionId(regionId), characterId));

    /// <summary>In any region.</summary>
    public static bool CheckCharacterUnlocked(string? characterId) =>
        !string.IsNullOrEmpty(characterId) && CharacterUnlockInfos.Values.Any(characters => characters.Contains(characterId));

    public static bool HasPropChangeHistory(string? key) =>
        !string.IsNullOrEmpty(key) && (PropChangeHistory.ContainsKey(key) || PropChangeHistory.ContainsKey(GetLegacyIdFromRegionId(key)));

    /// <summary>A new list, the changes under the region's old id first.</summary>
    public static List<PropChangeData> GetPropChangeHistory(string? key) => string.IsNullOrEmpty(key)
        ? []
        : [.. PropChangeHistory.GetValueOrDefault(GetLegacyIdFromRegionId(key), []), .. PropChangeHistory.GetValueOrDefault(key, [])];

    /// <summary>Whether the episode of that quest lies behind the player.</summary>
    public static bool IsEpisodeCompleted(QuestRow row) => (row.ChapterNum, row.EpisodeNum).CompareTo((CurrentAreaNumber, CurrentDayNumber)) switch
    {
        < 0 => true,
        > 0 => false,
        _ => StoryQuest.GetEpisodeProgress(false) > 99
    };

    static bool IsIn(string regionId, string characterId) =>
        CharacterUnlockInfos.TryGetValue(regionId, out var characters) && characters.Contains(characterId);
}
