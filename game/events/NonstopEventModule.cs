namespace Varnok;

/// <summary>The photo studio in the town.</summary>
public class NonstopEventModule : Module
{
    /// <summary>No calendar opens the studio yet.</summary>
    public static bool IsEventAvailable() => false;

    public static void TryUnlockEventRegion()
    {
        if (StoryStorage.CheckRegionUnlocked(TownModule.EVENT_REGION_ID)) return;
        StoryStorage.UnlockedEpisodes.Add(TownModule.EVENT_REGION_ID);
        StorageModule.Save<StoryStorage>();
    }
}
