/*
 * Reads the static storages into new solids, writes solids back into them and compares two solids
 * by content. SolidBackup gets a Read, a Write and an AreSame of each kind as delegates: it reads
 * when a save begins, compares the result with its last copy to see whether there is anything to
 * upload, and writes after a download. The story storage is split over three solids, whose methods
 * touch only their own members of it.
 */
namespace Varnok;

/// <summary>
/// Converts between saved data and solids, the parts in which the server backs it up, and compares them. Copies are deep. Missing parts of
/// a solid count as empty, and timestamps are left to the caller.
/// </summary>
public static class SavedSolids
{
    /// <summary>
    /// The solid must not share a list or group with the storage. SolidBackup keeps it as its copy,
    /// and a later change to a shared list would alter both, so that AreSame would find nothing to
    /// upload.
    /// </summary>
    public static StorySolid ReadStory() => new()
    {
        CurrentAreaNumber = StoryStorage.CurrentAreaNumber,
        CurrentDayNumber = StoryStorage.CurrentDayNumber,
        CompletedDayQuests = [.. StoryStorage.CompletedDayQuests],
        CurrentQuests = [.. StoryStorage.CurrentQuests],
        ReceivedRewards = [.. StoryStorage.ReceivedRewards],
        UnlockedEpisodes = [.. StoryStorage.UnlockedEpisodes],
        SeenCutscenes = [.. StoryStorage.SeenCutscenes],
        QuestGroups = Copy(StoryStorage.QuestGroups.Raw, group => new(group)),
    };

    public static StoryCharacterSolid ReadStoryCharacter() => new() { CharacterUnlockInfos = Copy(StoryStorage.CharacterUnlockInfos, ids => [.. ids]) };

    public static StoryPropSolid ReadStoryProp() => new() { PropChangeHistory = Copy(StoryStorage.PropChangeHistory, CopyChanges) };

    public static CostumeSolid ReadCostume() => new()
    {
        WearCostumes = Copy(CostumeStorage.WearCostumes.Raw, worn => new(worn)),
        CollectCostumes = [.. CostumeStorage.CollectCostumes],
        SeenCostumes = Copy(CostumeStorage.SeenCostumes, seen => [.. seen]),
        Mannequins = Copy(CostumeStorage.Mannequins, mannequin => mannequin.Clone()),
    };

    public static StashSolid ReadStash() => new()
    {
        IntKeys = new(StashStorage.IntKeys),
        LongKeys = new(StashStorage.LongKeys),
        StringKeys = new(StashStorage.StringKeys),
    };

    /// <summary>
    /// Changes the data only in memory. SyncBackupModule.Reconcile saves it afterwards.
    /// </summary>
    public static void Write(StorySolid solid)
    {
        StoryStorage.CurrentAreaNumber = solid.CurrentAreaNumber;
        StoryStorage.CurrentDayNumber = solid.CurrentDayNumber;
        Refill(StoryStorage.CompletedDayQuests, solid.CompletedDayQuests);
        Refill(StoryStorage.CurrentQuests, solid.CurrentQuests);
        Refill(StoryStorage.ReceivedRewards, solid.ReceivedRewards);
        Refill(StoryStorage.UnlockedEpisodes, solid.UnlockedEpisodes);
        Refill(StoryStorage.SeenCutscenes, solid.SeenCutscenes);
        // Refill copies only the outer entries, so the groups are copied first.
        Refill(StoryStorage.QuestGroups.Raw, Copy(solid.QuestGroups, group => new(group)));
    }

    public static void Write(StoryCharacterSolid solid) => Refill(StoryStorage.CharacterUnlockInfos, Copy(solid.CharacterUnlockInfos, ids => [.. ids]));

    public static void Write(StoryPropSolid solid) => Refill(StoryStorage.PropChangeHistory, Copy(solid.PropChangeHistory, CopyChanges));

    public static void Write(CostumeSolid solid)
    {
        Refill(CostumeStorage.WearCostumes.Raw, Copy(solid.WearCostumes, worn => new(worn)));
        Refill(CostumeStorage.CollectCostumes, solid.CollectCostumes);
        Refill(CostumeStorage.SeenCostumes, Copy(solid.SeenCostumes, seen => [.. seen]));
        Refill(CostumeStorage.Mannequins, Copy(solid.Mannequins, mannequin => mannequin.Clone()));
    }

    public static void Write(StashSolid solid)
    {
        Refill(StashStorage.IntKeys, solid.IntKeys);
        Refill(StashStorage.LongKeys, solid.LongKeys);
        Refill(StashStorage.StringKeys, solid.StringKeys);
    }

    /// <summary>
    /// Timestamps are left out, so data that is saved again unchanged counts as the same. The inner
    /// SameMaps is the overload with two parameters, which compares the entries of a group.
    /// </summary>
    public static bool AreSame(StorySolid a, StorySolid b) =>
        a.CurrentAreaNumber == b.CurrentAreaNumber && a.CurrentDayNumber == b.CurrentDayNumber
        && SameLists(a.CompletedDayQuests, b.CompletedDayQuests) && SameLists(a.CurrentQuests, b.CurrentQuests)
        && SameLists(a.ReceivedRewards, b.ReceivedRewards) && SameLists(a.UnlockedEpisodes, b.UnlockedEpisodes)
        && SameLists(a.SeenCutscenes, b.SeenCutscenes) && SameMaps(a.QuestGroups, b.QuestGroups, SameMaps);

    public static bool AreSame(StoryCharacterSolid a, StoryCharacterSolid b) => SameMaps(a.CharacterUnlockInfos, b.CharacterUnlockInfos, SameLists);

    /// <summary>
    /// Zip stops at the shorter list, so without the check of the counts [a, b] would equal [a].
    /// </summary>
    public static bool AreSame(StoryPropSolid a, StoryPropSolid b) =>
        SameMaps(a.PropChangeHistory, b.PropChangeHistory, (x, y) => x.Count == y.Count && x.Zip(y).All(pair => pair.First.Equals(pair.Second)));

    public static bool AreSame(CostumeSolid a, CostumeSolid b) =>
        SameMaps(a.WearCostumes, b.WearCostumes, SameMaps) && SameSets(a.CollectCostumes, b.CollectCostumes)
        && SameMaps(a.SeenCostumes, b.SeenCostumes, SameSets) && SameMaps(a.Mannequins, b.Mannequins);

    public static bool AreSame(StashSolid a, StashSolid b) =>
        SameMaps(a.IntKeys, b.IntKeys) && SameMaps(a.LongKeys, b.LongKeys) && SameMaps(a.StringKeys, b.StringKeys);

    /// <summary>
    /// OfType drops null elements, on which Clone would fail.
    /// </summary>
    static List<PropChangeData> CopyChanges(List<PropChangeData> changes) => [.. changes.OfType<PropChangeData>().Select(change => change.Clone())];

    /// <summary>
    /// Drops entries with a null value, so that the copy function doesn't get null: { 1: null, 2:
    /// [5] } becomes { 2: [5] }.
    /// </summary>
    static Dictionary<TKey, TValue> Copy<TKey, TValue>(Dictionary<TKey, TValue>? map, Func<TValue, TValue> copy) where TKey : notnull =>
        map?.Where(pair => pair.Value != null).ToDictionary(pair => pair.Key, pair => copy(pair.Value)) ?? [];

    /// <summary>
    /// Keeps the collection object and exchanges its content, so that code holding a reference to
    /// it sees the new data. The source must not be the target or a lazy view of it, as it would be
    /// emptied before it is read.
    /// </summary>
    static void Refill<T>(ICollection<T> target, IEnumerable<T>? source)
    {
        target.Clear();
        foreach (var element in source ?? []) target.Add(element);
    }

    /// <summary>
    /// Order counts here: [1, 2] and [2, 1] differ, while SameSets would call them the same.
    /// </summary>
    static bool SameLists<T>(List<T>? a, List<T>? b) => (a ?? []).SequenceEqual(b ?? []);

    static bool SameSets<T>(HashSet<T>? a, HashSet<T>? b) => (a ?? []).SetEquals(b ?? []);

    static bool SameMaps<TKey, TValue>(Dictionary<TKey, TValue>? a, Dictionary<TKey, TValue>? b) where TKey : notnull =>
        SameMaps(a, b, EqualityComparer<TValue>.Default.Equals);

    /// <summary>
    /// Keys are unique, so with equal counts it is enough to look up the keys of a in b. A null b
    /// doesn't reach TryGetValue: if a has one entry, the counts 1 and 0 differ, and if a is empty,
    /// nothing is looked up.
    /// </summary>
    static bool SameMaps<TKey, TValue>(Dictionary<TKey, TValue>? a, Dictionary<TKey, TValue>? b, Func<TValue, TValue, bool> same) where TKey : notnull =>
        (a?.Count ?? 0) == (b?.Count ?? 0) && (a ?? []).All(pair => b!.TryGetValue(pair.Key, out var other) && same(pair.Value, other));
}
