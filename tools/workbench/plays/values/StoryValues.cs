namespace Workbench;

/// <summary>What plays can expect of the story.</summary>
static class StoryValues
{
    static readonly string[] townButtons = ["StoryQuest", "PlayStage", "GameSetting"], studioButtons = ["Back", "GameSetting"];

    static bool IsInStudio => GameSystem.FindModule<NonstopEventModule>() is { IsInStudio: true };

    /// <summary>The current chapter and episode, such as "2-1".</summary>
    [PlayValue("episode")]
    internal static string Episode() => $"{StoryStorage.CurrentAreaNumber}-{StoryStorage.CurrentDayNumber}";

    /// <summary>How many quests of the current episode are done.</summary>
    [PlayValue("quests-done")]
    static int QuestsDone() => StoryStorage.CompletedDayQuests.Count;

    [PlayValue("episode-gifts")]
    static int Gifts() => StoryStorage.ReceivedRewards.Count;

    [PlayValue("chapter-cards")]
    static int Cards() => StoryStorage.StoryClearInfo.Count;

    /// <summary>How many of the clothes that scenes offer the player owns.</summary>
    [PlayValue("story-clothes")]
    static int Clothes() => CostumeTimeline.Items.Count(entry => CostumeStorage.CollectCostumes.Contains(entry.Item));

    [PlayValue("tutorial")]
    static TownTutorial.Kind TutorialStep() => TownTutorial.GetCurrentKind();

    /// <summary>The current step of an arrival in the town; "End" when all pop-ups are over.</summary>
    [PlayValue("arrival")]
    static TownPopupSequenceModule.Sequence? Arrival() => GameSystem.FindModule<TownPopupSequenceModule>()?.Current;

    /// <summary>"free" when map, menu and status bar all answer the player; else a word for what doesn't.</summary>
    [PlayValue("town")]
    internal static string Town() =>
        GameSystem.FindModule<TownCanvasController>() is not { } input ? "away"
        : input.IsControlBlocked() ? "deaf"
        : !(IsInStudio ? studioButtons : townButtons).All(button => Answers("TownMenuCanvas/" + button)) ? "without menu"
        : !Answers("PlayerStatusCanvas/CoinStatus") || !PlayTarget.Shows($"PlayerStatusCanvas/{(IsInStudio ? "BatteryPack" : "Star")}Status") ? "without bar"
        : "free";

    /// <summary>
    /// "whole" when the save contains exactly what the scripts of all quests say, however their scenes were watched; else the first
    /// difference.
    /// </summary>
    [PlayValue("story")]
    static string Story()
    {
        var scenes = StoryQuestDB.Data.SelectMany(chapter => chapter).SelectMany(episode => episode.Values)
            .SelectMany(quest => quest.UnlockCutscene.Concat(quest.ClearCutscene));
        if (!scenes.Order().SequenceEqual(StoryStorage.SeenCutscenes.Order())) return "other scenes are seen";
        if (StoryStorage.SeenCutscenes.Select(FindAbsent).OfType<string>().FirstOrDefault() is { } absent) return absent;
        var props = new Dictionary<(string? Map, string? Prop), bool>();
        foreach (var visit in StoryStorage.SeenCutscenes.SelectMany(CutsceneOutline.Read).Where(visit => visit.RegionId.Length > 0))
        {
            if (visit.UnlocksRegion && !StoryStorage.CheckRegionUnlocked(visit.RegionId)) return $"{visit.RegionId} is locked";
            foreach (var change in visit.PropChanges) props[(TownModule.GetRegionMapKey(visit.RegionId, visit.Map), change.PropName)] = change.IsActive;
        }
        var saved = StoryStorage.PropChangeHistory.SelectMany(map => map.Value.Select(change => (map.Key, change.PropName, change.IsActive))).ToList();
        return saved.Count == props.Count && saved.TrueForAll(prop => props.GetValueOrDefault((prop.Key, prop.PropName), !prop.IsActive) == prop.IsActive)
            ? "whole"
            : "other props have changed";
    }

    /// <summary>
    /// Describes a character whom the scene should have brought to a region for good, but who isn't there; null for none.
    /// </summary>
    static string? FindAbsent(string scene)
    {
        var region = "";
        foreach (var action in TownCutsceneData.Load(scene)!.GetActionList())
            if (action is TownCutsceneMapAction map) region = map.EpisodeId;
            else if (action is TownCutsceneSpawnAction { PreventUnlock: false } spawn && !StoryStorage.CheckCharacterUnlocked(region, spawn.CharacterId))
                return $"{spawn.CharacterId} is not in {region}";
        return null;
    }

    static bool Answers(string path) => PlayTarget.Find(path)?.Transform.FindDownward<Button>() is { Enabled: true };
}
