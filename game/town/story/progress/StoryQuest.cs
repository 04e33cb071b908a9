namespace Varnok;

/// <summary>Where the player stands in the story.</summary>
public partial class StoryQuest : Module
{
    /// <summary>Those that the last look for new quests has found.</summary>
    public List<QuestRow> NewUnlockableQuests { get; } = [];

    /// <summary>Opens a region on the world map, for good.</summary>
    public void UnlockRegion(string regionId)
    {
        if (!GameDB.RegionTable.Contains(regionId) || StoryStorage.CheckRegionUnlocked(regionId)) return;
        StoryStorage.UnlockedEpisodes.Add(regionId);
        StorageModule.SaveNow<StoryStorage>();
    }
}
