namespace Varnok;

/// <summary>The costumes that the story brings, in the order of the story.</summary>
public static partial class CostumeTimeline
{
    public const string SAVE_PATH = "Assets/Varnok/Resources/Character/CostumeTimeline.json";

    static readonly List<TimelineItem> items = [];
    static readonly Dictionary<CostumeItem, TimelineItem> itemMap = new(CostumeItemEqualityComparer.Default);

    public static bool IsInitialized { get; private set; }
    public static ReadOnlyList<TimelineItem> Items { get; } = new(items);
    public static IReadOnlyDictionary<CostumeItem, TimelineItem> ItemMap => itemMap;

    /// <summary>Loads the timeline from its file; when that is missing, builds it from the story.</summary>
    public static void Load()
    {
        if (IsInitialized)
        {
            EngineConsole.Warning("CostumeTimeline은 이미 로드되었습니다.");
            return;
        }
        Clear();
        if (ResourcesEx.LoadText(SAVE_PATH) is not { Length: > 0 } text)
        {
            EngineConsole.Warning("저장된 CostumeTimeline 정보를 읽을 수 없습니다.");
            Refresh();
            return;
        }
        JsonUtilityEx.FromJson(text, items);
        // A costume that is listed twice belongs to the later quest.
        foreach (var item in items) itemMap[item.Item] = item;
        IsInitialized = true;
    }

    public static void Reload()
    {
        IsInitialized = false;
        Load();
    }

    /// <summary>Saves the timeline to its file, for developers.</summary>
    public static void Save()
    {
        if (IsInitialized) JsonUtilityEx.SaveToJson(items, EnginePath.ProjectToFullPath(SAVE_PATH), false);
        else EngineConsole.Error("CostumeTimeline이 준비되지 않앗습니다.");
    }

    static void Clear()
    {
        items.Clear();
        itemMap.Clear();
    }
}
