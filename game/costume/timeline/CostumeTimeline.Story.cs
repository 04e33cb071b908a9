using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Varnok;

/// <summary>Works the timeline out from the scenes that the quests bring.</summary>
public static partial class CostumeTimeline
{
    const string CUTSCENE_FOLDER = "Cutscene/TownCutscene/";

    // While it is worked out: the first quest that brings each character, and the first that offers it something.
    static readonly OrderedDictionary<string, string> spawnedCharactersTemp = [], rewardedCharactersTemp = [];

    /// <summary>Reads every scene of the story, which is slow: the game starts from the file that <see cref="Save"/> writes.</summary>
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
        if (ReadActions(cutscene) is not { } actions)
        {
            EngineConsole.Error($"컷씬을 열 수 없습니다. {questId} {cutscene}");
            return;
        }
        foreach (var action in actions)
        {
            if (action is { Type: "Spawn", CharacterId: { } spawned }) spawnedCharactersTemp.TryAdd(spawned, questId);
            else if (action is { Type: "Reward", RewardInfo: { } reward }) ParseReward(questId, condition, reward);
        }
    }

    static List<SceneAction>? ReadActions(string cutscene)
    {
        try
        {
            return JObject.Parse(ResourcesEx.LoadTextResource(CUTSCENE_FOLDER + cutscene))["Actions"]?.ToObject<List<SceneAction>>();
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static void ParseReward(string questId, OpenCondition condition, SceneReward reward)
    {
        rewardedCharactersTemp.TryAdd(reward.CharacterId, questId);
        switch (reward.Type)
        {
            case "Cosmetic":
                foreach (var id in reward.RewardCosmetics ?? []) Offer(CostumeItemType.Cosmetic, id);
                break;
            case "Cloth":
                foreach (var id in reward.RewardClothes ?? [])
                    switch (GameDB.CharacterPartsTable.Find(id)?.PartKind)
                    {
                        case PartKind.Jacket: Offer(CostumeItemType.Jacket, id); break;
                        case PartKind.Pants: Offer(CostumeItemType.Pants, id); break;
                        case null: EngineConsole.Warning("Parts not found... " + id); break;
                        default: EngineConsole.Warning("Invalid costume parts... " + id); break;
                    }
                break;
            default: EngineConsole.Error("처리되지 않은 RewardType입니다."); break;
        }

        void Offer(CostumeItemType type, string id) => AddTimelineItem(new(type, reward.CharacterId, id), questId, condition, OpenType.Unlock);
    }

    /// <summary>Whoever is offered new clothes in the chapter of the first visit gets the own ones only then.</summary>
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

    /// <summary>A costume belongs to the first quest that brings it.</summary>
    static void AddTimelineItem(CostumeItem costumeItem, string questId, OpenCondition condition, OpenType type)
    {
        var entry = new TimelineItem { Item = costumeItem, QuestId = questId, OpenCondition = condition, OpenType = type };
        if (itemMap.TryAdd(costumeItem, entry)) items.Add(entry);
    }

    /// <summary>As much of a step of a scene as matters here.</summary>
    sealed record SceneAction(string Type, string? CharacterId, SceneReward? RewardInfo);

    sealed record SceneReward(string Type, [JsonProperty(Required = Required.Always)] string CharacterId, string[]? RewardClothes, string[]? RewardCosmetics);
}
