namespace Varnok.Model;

/// <summary>The story's save file: how far the player has come, and what cutscenes have changed in the town.</summary>
public partial class StoryStorage : LocalJsonStorage
{
    public const string FIRST_REGION = "ZirizHouse", FIRST_CHARACTER = "ziriz";

    /// <summary>The current chapter and its current episode, from 1.</summary>
    public static int CurrentAreaNumber, CurrentDayNumber;
    /// <summary>The finished quests of the current episode, in the order in which they were done.</summary>
    public static readonly List<string> CompletedDayQuests = [];
    /// <summary>The quests that are open and not yet done.</summary>
    public static readonly List<string> CurrentQuests = [];
    /// <summary>The ids of the episode rewards that were already given.</summary>
    public static readonly List<string> ReceivedRewards = [];
    /// <summary>The unlocked regions. Some may be there under their old ids, so ask <see cref="CheckRegionUnlocked"/>.</summary>
    public static readonly List<string> UnlockedEpisodes = [];
    /// <summary>The unlocked characters of each region.</summary>
    public static readonly Dictionary<string, List<string>> CharacterUnlockInfos = [];
    public static readonly List<string> SeenCutscenes = [];
    /// <summary>The props that cutscenes have changed, by the key of a region's map. Each prop has one entry.</summary>
    public static readonly Dictionary<string, List<PropChangeData>> PropChangeHistory = [];
    /// <summary>When each chapter was cleared and what everybody wore, by the chapter's id.</summary>
    public static readonly Dictionary<string, StoryClearData> StoryClearInfo = [];
    /// <summary>The chosen group of quests, by chapter and episode, both counted from 0.</summary>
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

    /// <summary>Whether this is one of the five old ids of regions, which old saves, scripts and tables may still contain.</summary>
    public static bool IsLegacyId(string regionId) => legacyToRegion.ContainsKey(regionId);
    public static string GetLegacyIdFromRegionId(string regionId) => regionToLegacy.GetValueOrDefault(regionId, "");
    public static string GetCorrectedRegionId(string regionId) => legacyToRegion.GetValueOrDefault(regionId, regionId);

    public static bool CheckRegionUnlocked(string? regionId) =>
        !string.IsNullOrEmpty(regionId) && (UnlockedEpisodes.Contains(regionId) || UnlockedEpisodes.Contains(GetLegacyIdFromRegionId(regionId)));

    public static bool CheckCharacterUnlocked(string? regionId, string? characterId) =>
        !string.IsNullOrEmpty(regionId) && !string.IsNullOrEmpty(characterId)
        && (IsIn(regionId, characterId) || IsIn(GetLegacyIdFromRegionId(regionId), characterId));

    /// <summary>Whether the character is unlocked in any region.</summary>
    public static bool CheckCharacterUnlocked(string? characterId) =>
        !string.IsNullOrEmpty(characterId) && CharacterUnlockInfos.Values.Any(characters => characters.Contains(characterId));

    public static bool HasPropChangeHistory(string? key) =>
        !string.IsNullOrEmpty(key) && (PropChangeHistory.ContainsKey(key) || PropChangeHistory.ContainsKey(GetLegacyIdFromRegionId(key)));

    /// <summary>Returns the changed props of a region in a new list, first those that are saved under its old id.</summary>
    public static List<PropChangeData> GetPropChangeHistory(string? key) => string.IsNullOrEmpty(key)
        ? []
        : [.. PropChangeHistory.GetValueOrDefault(GetLegacyIdFromRegionId(key), []), .. PropChangeHistory.GetValueOrDefault(key, [])];

    /// <summary>Whether the player has finished the episode that this quest belongs to.</summary>
    public static bool IsEpisodeCompleted(QuestRow row) => (row.ChapterNum, row.EpisodeNum).CompareTo((CurrentAreaNumber, CurrentDayNumber)) switch
    {
        < 0 => true,
        > 0 => false,
        _ => StoryQuest.GetEpisodeProgress(false) > 99
    };

    static bool IsIn(string regionId, string characterId) =>
        CharacterUnlockInfos.TryGetValue(regionId, out var characters) && characters.Contains(characterId);
}
