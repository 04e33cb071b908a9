/*
 * Works out whether a costume is locked, on offer, owned or hidden for a character, and lists
 * those to choose from. GetState tries ownership first, then the story timeline, then the sale.
 * GetAllValidCostumes collects candidates from these sources and keeps those that pass IsChoice,
 * which calls GetState in turn. Mannequins are judged by the costumes of the main character with
 * their body. The methods read the stored progress but don't change it.
 */
namespace Varnok;

// The part of the wardrobe that knows which costumes each character can get.
public partial class WardrobeModule
{
    /// <param name="characterId">The character for whom the costume is shown; may be empty.</param>
    public CostumeState GetState(CostumeItem costumeItem, string characterId, bool withReserved, bool withDefaultCostume)
    {
        // An empty id has no row to look up, so it counts as a character without any specialty.
        var specialty = characterId.Length == 0 ? CharacterSpecialty.None : GameDB.CharacterTable.IdMap[characterId].Specialty;
        var isMannequin = (specialty & CharacterSpecialty.Mannequin) != 0;
        // From here on the id names the main character, so that character's costumes count as the
        // mannequin's own. The specialty still describes the mannequin, which the test for
        // borrowed costumes below relies on.
        if (isMannequin) characterId = WearerOfBody(characterId);
        var isOwn = costumeItem.CharacterId == characterId;

        var isCollected = CollectCostumes.Contains(costumeItem) || withReserved && collectReserveList.Contains(costumeItem);
        var isDefault = withDefaultCostume && isOwn && costumeItem.CostumeId == GetDefault(costumeItem.ItemType, characterId).CostumeId;
        if ((isCollected || isDefault) && isOwn) return CostumeState.Collected;
        // The timeline has the last word on a story costume, so a sale entry for the same costume
        // is not consulted.
        if (CostumeTimeline.ItemMap.TryGetValue(costumeItem, out var timelineItem)) return GetTimelineItemState(timelineItem, costumeItem, isCollected, characterId);
        // Owned costumes of other characters get this far; only mannequins and characters who
        // share costumes may count them as theirs.
        if (isCollected && (specialty & (CharacterSpecialty.Mannequin | CharacterSpecialty.CostumeShareable)) != 0) return CostumeState.Collected;

        var key = costumeItem.GetUniqueKey();
        // Without a sale entry the result is Hidden, not Locked, and IsChoice then drops the
        // costume from the list.
        if (!CostumeSaleDB.Exist(key, false) || !isOwn && !IsMannequin(characterId)) return CostumeState.Hidden;
        return CostumeSaleHelper.IsUnlocked(key) ? CostumeState.Unlocked : CostumeState.Locked;
    }

    /// <summary>Returns the jackets, pants and cosmetics that a character can choose from.</summary>
    public Dictionary<CostumeItemType, List<CostumeItem>> GetAllValidCostumes(string characterId)
    {
        var valid = new Dictionary<CostumeItemType, List<CostumeItem>>();
        // Each type gets its list up front, so callers find an empty list rather than a missing
        // key, and items of other types are dropped below.
        foreach (var type in clothes) valid.Add(type, []);
        var specialty = GameDB.CharacterTable.IdMap[characterId].Specialty;
        var takesAll = (specialty & (CharacterSpecialty.CostumeShareable | CharacterSpecialty.Mannequin)) != 0;
        var bodyType = RigDB.GetRow(CostumeStorage.GetRigId(characterId)!).Info.BodyType;
        foreach (var item in GatherCostumes(characterId))
            if (valid.TryGetValue(item.ItemType, out var list) && (takesAll || item.CharacterId == characterId) && IsChoice(item, characterId, bodyType))
                list.Add(item);
        return valid;
    }

    /// <summary>Whether the tables contain the costume, and it fits the character whom it belongs to.</summary>
    public bool IsValidCostume(CostumeItem item, bool printFailLog)
    {
        if (FindProblem(item) is not { } problem) return true;
        if (printFailLog) EngineConsole.Error($"{problem}, key={item.GetUniqueKey()}");
        return false;
    }

    /// <summary>Returns whose costumes a character wears: for mannequins, the main character with the same body; else their own.</summary>
    public static string GetWearerId(string characterId) => IsMannequin(characterId) ? WearerOfBody(characterId) : characterId;

    /// <summary>
    /// The length is checked first, because an empty id has no row.
    /// </summary>
    public static bool IsMannequin(string characterId) =>
        characterId.Length > 0 && (GameDB.CharacterTable.IdMap[characterId].Specialty & CharacterSpecialty.Mannequin) != 0;

    /// <summary>Returns the main character with the mannequin's body, who may wear the same clothes.</summary>
    static string WearerOfBody(string mannequinId) => RigDB.GetRow(CostumeStorage.GetRigId(mannequinId)!).Info.BodyType switch
    {
        BodyType.Female => "ziriz",
        BodyType.Male => "vudivu",
        _ => mannequinId
    };

    static CostumeState GetTimelineItemState(TimelineItem timelineItem, CostumeItem costumeItem, bool isCollected, string characterId)
    {
        // A costume whose quest is missing can't be unlocked in any way.
        if (GameDB.QuestTable.Find(timelineItem.QuestId) is not { } quest) return CostumeState.Locked;
        var isCompleted = StoryStorage.IsEpisodeCompleted(quest);
        // A costume owned through another character can be used only when the episode of its quest
        // is completed; until then it is Locked despite being owned.
        if (isCollected && costumeItem.CharacterId != characterId) return isCompleted ? CostumeState.Collected : CostumeState.Locked;
        if (quest.ChapterNum > StoryStorage.CurrentAreaNumber) return CostumeState.Locked;
        // Completion is tested before the day. On day 3 of area 2, a completed episode 5 of
        // chapter 1 must not be locked just because 5 is greater than 3.
        if (isCompleted) return timelineItem.OpenType == OpenType.Collect ? CostumeState.Collected : CostumeState.Unlocked;
        if (quest.EpisodeNum > StoryStorage.CurrentDayNumber || timelineItem.Item.CharacterId != characterId) return CostumeState.Locked;
        // Only quests of an episode already reached get here. EpisodeClear belongs to the clothes
        // that characters arrive in, so these count as owned now, without waiting for the episode
        // to end.
        return timelineItem.OpenCondition switch
        {
            OpenCondition.EpisodeClear => CostumeState.Collected,
            OpenCondition.ChapterClear => OpenIf(StoryStorage.CompletedDayQuests.Contains(quest.Id)),
            OpenCondition.ChapterUnlock => OpenIf(StoryStorage.CurrentQuests.Contains(quest.Id)),
            _ => throw new ArgumentOutOfRangeException(nameof(timelineItem), timelineItem.OpenCondition, "No such condition")
        };

        static CostumeState OpenIf(bool isOpen) => isOpen ? CostumeState.Unlocked : CostumeState.Locked;
    }

    /// <summary>
    /// Returns the text for the log, or null when the costume is valid.
    /// </summary>
    static string? FindProblem(CostumeItem item)
    {
        if (GameDB.CharacterTable.Find(item.CharacterId ?? "") is not { } character) return "캐릭터 데이터가 존재하지 않습니다";
        var rig = RigDB.GetRow(character.Rig);
        if (item.ItemType == CostumeItemType.Cosmetic) return rig.GetCosmeticInfo(item.CostumeId) == null ? "캐릭터에 존재하지 않는 Cosmetic입니다" : null;
        // Types other than cosmetics, jackets and pants have no further check, so an existing
        // character is enough for them.
        if (item.ItemType is not (CostumeItemType.Jacket or CostumeItemType.Pants)) return null;
        if (GameDB.CharacterPartsTable.Find(item.CostumeId ?? "") is not { } parts) return "존재하지 않는 CharacterParts입니다";
        return parts.BodyType == rig.Info.BodyType ? null : "캐릭터와 파츠의 BodyType이 일치하지 않습니다";
    }

    /// <summary>Lists each costume once: first those of the story, then owned ones, those worn from the start, and those on sale.</summary>
    IEnumerable<CostumeItem> GatherCostumes(string characterId)
    {
        var story = CostumeTimeline.Items.Select(entry => entry.Item);
        var own = clothes.Select(type => GetDefault(type, characterId));
        var onSale = CostumeSaleDB.GetAllUniqueKeys(false).Where(CostumeSaleHelper.IsValid).Select(CostumeItem.FromUniqueKey);
        // The query is lazy and reads its sources while the caller loops over it, so
        // CollectCostumes must not change inside that loop.
        return story.Concat(CollectCostumes).Concat(own).Concat(onSale).Distinct();
    }

    bool IsChoice(CostumeItem item, string characterId, BodyType bodyType)
    {
        if (GetState(item, characterId, withReserved: false, withDefaultCostume: true) == CostumeState.Hidden || !IsValidCostume(item, false)) return false;
        // IsValidCostume has just confirmed that the owner exists, so this lookup can rely on the
        // id. The body is compared with the one of the rig the character uses now.
        if (RigDB.GetRow(GameDB.CharacterTable.IdMap[item.CharacterId!].Rig).Info.BodyType != bodyType) return false;
        if (item.CharacterId != characterId && IsExclusive(item)) return false;
        return !IsBeyondStages(item);
    }

    /// <summary>
    /// A cosmetic consists of hair and an accessory, and one exclusive part makes the whole
    /// exclusive. For other types the costume id is itself the id of the part.
    /// </summary>
    static bool IsExclusive(CostumeItem item)
    {
        if (item.ItemType != CostumeItemType.Cosmetic) return IsPartExclusive(item.CostumeId);
        var cosmetic = RigDB.GetRow(GameDB.CharacterTable.IdMap[item.CharacterId!].Rig).GetCosmeticInfo(item.CostumeId);
        return IsPartExclusive(cosmetic?.Hair) || IsPartExclusive(cosmetic?.Accessory);
    }

    /// <summary>
    /// A missing id or an unknown part counts as not exclusive.
    /// </summary>
    static bool IsPartExclusive(string? partId) =>
        !string.IsNullOrEmpty(partId) && GameDB.CharacterPartsTable.Find(partId) is { } row && (row.Specialty & PartsSpecialty.Exclusive) != 0;

    /// <summary>Whether a locked costume of the story can't be earned yet, because the game has too few stages for its quest.</summary>
    bool IsBeyondStages(CostumeItem item)
    {
        if (!CostumeTimeline.ItemMap.TryGetValue(item, out var entry)) return false;
        // This asks for the owner, not for the character being dressed. A costume that is locked
        // only because it belongs to someone else therefore stays in the list.
        if (GetState(item, item.CharacterId!, withReserved: false, withDefaultCostume: true) != CostumeState.Locked) return false;
        var cost = StoryQuestDB.CalcCostSum(entry.QuestId);
        // With a limit of 100, a cost of 100 can still be earned and 101 can't. A sum of -1 counts
        // as out of reach whatever the limit is.
        return cost == -1 || cost > stageProgressModule.MainStageNumberLimit;
    }
}
