using System.Collections;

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

    public bool IsEnterProcessRunning() => false;

    /// <summary>Whether the beginning of a season is still to be told.</summary>
    public bool IsEventBegin() => false;

    public IEnumerator NoticeEventBegin(string seasonId) { yield break; }
    public IEnumerator NoticeEventEnd(string? seasonId, bool menuHideInstantly) { yield break; }
}
