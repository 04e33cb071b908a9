namespace Varnok;

// The part of the timeline that is built from the scenes of all quests.
public static partial class CostumeTimeline
{
    // Only used while building: the first quest in which each character appears, and the first that offers it a costume.
    static readonly OrderedDictionary<string, string> spawnedCharactersTemp = [], rewardedCharactersTemp = [];

    /// <summary>Builds the timeline from all scenes of the story. This is slow, so the game normally loads the file from Save.</summary>
    public static void Refresh()
    {
        if (!GameDB.IsInitialized)
        {
            EngineConsole.Error("GameDB가 준비되지 않았습니다.");
            return;
        }
        Clear();
        foreach (var quest in GameDB.QuestTable.Rows)
        {
            ParseCutscenes(quest.Id, OpenCondition.ChapterUnlock, quest.UnlockCutscene);
            ParseCutscenes(quest.Id, OpenCondition.ChapterClear, quest.ClearCutscene);
        }
        AddDefaultCostumes();
        spawnedCharactersTemp.Clear();
        rewardedCharactersTemp.Clear();
        IsInitialized = true;
    }

    static void ParseCutscenes(string questId, OpenCondition condition, List<string> cutscenes)
    {
        foreach (var id in cutscenes)
            if (GameDB.TownCutsceneTable.Find(id) is { } row)
                ParseCutscene(questId, condition, row.File);
    }

    static void ParseCutscene(string questId, OpenCondition condition, string cutscene)
    {
        var script = new TownCutsceneData();
        if (!script.LoadFromName(cutscene)) EngineConsole.Error($"컷씬을 열 수 없습니다. {questId} {cutscene}");
        foreach (var action in script.GetActionList())
        {
            if (action is TownCutsceneSpawnAction spawn) spawnedCharactersTemp.TryAdd(spawn.CharacterId, questId);
            else if (action is TownCutsceneRewardAction { RewardInfo: { } reward }) ParseReward(questId, condition, reward);
        }
    }

    static void ParseReward(string questId, OpenCondition condition, RewardInfo reward)
    {
        rewardedCharactersTemp.TryAdd(reward.CharacterId, questId);
        foreach (var item in reward.GetRewardItems()) AddTimelineItem(item, questId, condition, OpenType.Unlock);
    }

    /// <summary>Adds the clothes that characters arrive in. If the same chapter offers a character new ones, they come only then.</summary>
    static void AddDefaultCostumes()
    {
        foreach (var (characterId, spawnQuest) in spawnedCharactersTemp)
        {
            var isOfferedSoon = rewardedCharactersTemp.TryGetValue(characterId, out var rewardQuest) && ChapterOf(rewardQuest) == ChapterOf(spawnQuest);
            AddDefaultCostume(characterId, isOfferedSoon ? rewardQuest! : spawnQuest);
        }

        static int ChapterOf(string questId) => GameDB.QuestTable.IdMap[questId].ChapterNum;
    }

    static void AddDefaultCostume(string characterId, string questId)
    {
        if (GameDB.CharacterTable.Find(characterId) is not { } character)
        {
            EngineConsole.Error($"캐릭터를 찾을 수 없습니다. {questId} {characterId}");
            return;
        }
        if (RigDB.GetOrDefault(character.Rig) is not { } rig)
        {
            EngineConsole.Error($"{questId} brings {characterId}, but there is no rig {character.Rig}");
            return;
        }
        foreach (var item in rig.GetDefaultCostumes(characterId)) AddTimelineItem(item, questId, OpenCondition.EpisodeClear, OpenType.Collect);
    }

    /// <summary>Adds a costume, unless an earlier quest has brought it.</summary>
    static void AddTimelineItem(CostumeItem costumeItem, string questId, OpenCondition condition, OpenType type)
    {
        var entry = new TimelineItem { Item = costumeItem, QuestId = questId, OpenCondition = condition, OpenType = type };
        if (itemMap.TryAdd(costumeItem, entry)) items.Add(entry);
    }
}
