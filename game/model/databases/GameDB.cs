/*
 * Holds the CSV tables as static objects that are created once and filled by loading, so a
 * reference to a table stays valid across a reload. Initialize and Reload both go through Load,
 * which fills the tables first and then builds the daily gifts from one of them. GameData.Load
 * calls Initialize before it builds the other lists, because those read these tables. The lookups
 * never start a load themselves.
 */
namespace Varnok;

/// <summary>The tables of the game, loaded once at the start and read by everybody.</summary>
public static class GameDB
{
    public static readonly StageTable StageTable = new();
    public static readonly TextTable TextTable = new();
    public static readonly QuestTable QuestTable = new();
    public static readonly ClearRewardTable ClearRewardTable = new();
    public static readonly TownCutsceneTable TownCutsceneTable = new();
    public static readonly CharacterTable CharacterTable = new();
    public static readonly DifficultyTable DifficultyTable = new();
    public static readonly DifficultyDataTable DifficultyDataTable = new();
    public static readonly CharacterPartsTable CharacterPartsTable = new();
    public static readonly TownInteractionTable TownInteractionTable = new();
    public static readonly CharacterArrangementTable CharacterArrangementTable = new();
    public static readonly PayItemIdTable PayItemIdTable = new();
    public static readonly EventRewardTable EventRewardTable = new();
    public static readonly TutorialGimmickTable TutorialGimmickTable = new();
    public static readonly ChapterTable ChapterTable = new();
    public static readonly RegionTable RegionTable = new();
    public static readonly QuestGroupTable QuestGroupTable = new();
    public static readonly DailyRewardTable DailyRewardTable = new();

    const string FIRST_DAYS = "New";

    /// <summary>
    /// The first key is the Table text of a row, which is "New" for a new player's first days and
    /// otherwise the text of a BasicDailyRewardTable. The second key is the day number.
    /// </summary>
    static readonly Dictionary<string, int, EnumDictionary<ServerItemType, ServerItem>> dailyRewardItems = new();

    /// <summary>Sent after a successful <see cref="Reload"/>.</summary>
    public class Reloaded : MessageBase;

    /// <summary>
    /// Stays true when a later Reload fails.
    /// </summary>
    public static bool IsInitialized { get; private set; }

    /// <summary>Loads all tables. Returns false when one is missing or has other columns; throws when a number can't be read.</summary>
    public static bool Initialize()
    {
        // Only success is remembered, so a call after a failed one tries the whole load again.
        if (IsInitialized) return true;
        return IsInitialized = Load();
    }

    public static bool Reload()
    {
        // A first load that comes about this way sends no Reloaded message.
        if (!IsInitialized) return Initialize();
        // After a failure nobody is notified, and the daily gifts remain those of the last
        // successful load.
        if (!Load()) return false;
        new Reloaded().Dispatch();
        return true;
    }

    public static StageRow? FindStage(int stageNumber, string group)
    {
        // This only logs; the search still runs, and when it finds nothing the second error
        // follows and the result is null.
        if (!IsInitialized) LogSystem.Error("GameDB not Initialized.");
        foreach (var row in StageTable.Rows)
            if (row.StageNumber == stageNumber && row.Group == group)
                return row;
        LogSystem.Error("Cannot find stage, stageNumber: {0} / group: {1}", stageNumber, group);
        return null;
    }

    /// <summary>
    /// Tests a single flag, so a stage with further specialties still counts. Null gives false, so
    /// the result of FindStage can be passed on unchecked.
    /// </summary>
    public static bool IsDifficultStage(StageRow? row) => row != null && (row.Specialty & StageSpecialty.DifficultLevel) != 0;

    /// <summary>Returns the gifts for one of a new player's first days; null after these.</summary>
    public static EnumDictionary<ServerItemType, ServerItem>? GetFirstDailyRewardItems(int day) => dailyRewardItems.GetOrDefault(FIRST_DAYS, day);

    /// <summary>
    /// Finds gifts only if the text of the value matches the Table column of the rows. The result
    /// is null when the table has no such day.
    /// </summary>
    public static EnumDictionary<ServerItemType, ServerItem>? GetBasicDailyRewardItems(BasicDailyRewardTable table, int day) =>
        dailyRewardItems.GetOrDefault(table.ToString(), day);

    static bool Load()
    {
        // Stops before the daily gifts are touched, so they are never built from a set of tables
        // that failed to load.
        if (!LoadTables()) return false;
        ProcessDailyRewardItems();
        I18N.Prepare();
        return true;
    }

    // This uses "&" and not "&&", so that one start names every broken table.
    static bool LoadTables() =>
        StageTable.LoadCSV("CSV/Stage/Stage")
        & TextTable.LoadCSV("CSV/Text/Text")
        & QuestTable.LoadCSV("CSV/Quest/Quest")
        & ClearRewardTable.LoadCSV("CSV/ClearReward/ClearReward")
        & TownCutsceneTable.LoadCSV("CSV/TownCutscene/TownCutscene")
        & CharacterTable.LoadCSV("CSV/Character/Character")
        & DifficultyTable.LoadCSV("CSV/Difficulty/Difficulty")
        & DifficultyDataTable.LoadCSV("CSV/DifficultyData/DifficultyData")
        & CharacterPartsTable.LoadCSV("CSV/CharacterParts/CharacterParts")
        & TownInteractionTable.LoadCSV("CSV/TownInteraction/TownInteraction")
        & CharacterArrangementTable.LoadCSV("CSV/CharacterArrangement/CharacterArrangement")
        & PayItemIdTable.LoadCSV("CSV/PayItemId/PayItemId")
        & EventRewardTable.LoadCSV("CSV/EventReward/EventReward")
        & TutorialGimmickTable.LoadCSV("CSV/TutorialGimmick/TutorialGimmick")
        & ChapterTable.LoadCSV("CSV/Chapter/Chapter")
        & RegionTable.LoadCSV("CSV/Region/Region")
        & QuestGroupTable.LoadCSV("CSV/QuestGroup/QuestGroup")
        & DailyRewardTable.LoadCSV("CSV/DailyReward/DailyReward");

    static void ProcessDailyRewardItems()
    {
        // Reload runs this again on the same dictionary, so without clearing, days that are gone
        // from the table would keep their gifts.
        dailyRewardItems.Clear();
        foreach (var row in DailyRewardTable.Rows) dailyRewardItems.Add(row.Table, row.DayNumber, ItemsOf(row));
    }

    /// <summary>
    /// Turns the columns of one day into items, leaving out what the day doesn't give. A row with
    /// FreeCoin 100, Hammer 2 and nothing else yields two entries, the coins first.
    /// </summary>
    static EnumDictionary<ServerItemType, ServerItem> ItemsOf(DailyRewardRow row)
    {
        // Screens show the items in this order.
        var items = new EnumDictionary<ServerItemType, ServerItem>();
        Add(ServerItemType.FreeCoin, row.FreeCoin);
        Add(ServerItemType.Eraser, row.Eraser);
        Add(ServerItemType.BoosterRocketAndButterfly, row.RocketAndButterfly);
        Add(ServerItemType.BoosterBomb, row.Bomb);
        Add(ServerItemType.BoosterCube, row.Cube);
        Add(ServerItemType.Scissors, row.Scissors);
        Add(ServerItemType.Hammer, row.Hammer);
        Add(ServerItemType.EventTicket, row.EventTicket);
        // The column holds text that names a costume instead of a count, so an empty text stands
        // for no costume and Add can't be used.
        if (row.Costume.Length > 0) items.Add(ServerItemType.Costume, ServerItem.NewCostume(row.Costume));
        Add(ServerItemType.InfiniteHeart, row.InfiniteHeart);
        Add(ServerItemType.InfiniteBoosterRnB, row.InfiniteBoosterRnB);
        Add(ServerItemType.InfiniteBoosterBomb, row.InfiniteBoosterBomb);
        Add(ServerItemType.InfiniteBoosterCube, row.InfiniteBoosterCube);
        Add(ServerItemType.SeasonCoin, row.SeasonCoin);
        return items;

        void Add(ServerItemType type, int count)
        {
            // Zero or a negative count adds no entry, so a type that is present here always has a
            // count of at least 1.
            if (count > 0) items.Add(type, ServerItem.NewStackable(type, count));
        }
    }
}
