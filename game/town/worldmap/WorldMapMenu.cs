/*
 * Ties the visibility of the world map's button to the unlock rule, and on an accepted click opens
 * the map and reports the step to the tutorial.
 */
namespace Varnok;

/// <summary>The town's button that opens the world map.</summary>
public class WorldMapMenu : BottomMenuEntity
{
    const int WORLD_MAP_UNLOCK_CHAPTER = 2, WORLD_MAP_UNLOCK_EPISODE = 1, WORLD_MAP_UNLOCK_STAGE = 20;

    [Injection] readonly WorldMapModule worldMapModule = null!;

    [SceneObject("UIRoot/TownMenuCanvas/WorldMap")] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject("UIRoot/TownMenuCanvas/WorldMap")] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.WorldMap;

    /// <summary>Whether there is a world map: away from home always, as the way back, else after some progress or the showroom.</summary>
    public static bool IsWorldMapUnlocked()
    {
        if (GameSystem.FindModule<TownModule>() is { CurrentRegionId: not TownModule.DEFAULT_REGION_ID }) return true;
        if (Level.IsCleared(WORLD_MAP_UNLOCK_STAGE) || BasicStorage.MannequinRegionVisited) return true;
        var progress = (StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber, StoryStorage.CompletedDayQuests.Count);
        // Tuples compare from left to right, so (2, 1, 1) and (2, 2, 0) pass while (2, 1, 0)
        // fails: on the first day of area 2, one completed quest is needed.
        return progress.CompareTo((WORLD_MAP_UNLOCK_CHAPTER, WORLD_MAP_UNLOCK_EPISODE, 0)) > 0;
    }

    protected override bool OnSetup()
    {
        CheckVisibleCondition = visible => visible && IsWorldMapUnlocked();
        return base.OnSetup();
    }

    [Handler("TownMenuCanvas/WorldMap")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (!AcceptClick()) return;
        worldMapModule.Open();
        // Open only starts a chore and returns, so this goes out while the map is still opening,
        // and also when it was open already.
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.SelectWorldMapForEnterShowroom }.Dispatch();
    }
}
