namespace Workbench;

/// <summary>The head lines of play scripts that prepare the town.</summary>
public static class QuestsLine
{
    /// <summary>"quests q013004": the player has done the common quests up to that one, with everything that they bring.</summary>
    [PlayHeadLine("quests")]
    static void Quests(PlayLine line, PlayHead head)
    {
        var questId = line.Text("the id of a quest");
        head.Prepare(() =>
        {
            if (!CommonQuests.Any(quest => quest.Id == questId)) throw line.Wrong($"there is no common quest {questId}");
            ClearQuestsUpTo(questId);
        });
    }

    /// <summary>"region Showroom": the player was last in that region.</summary>
    [PlayHeadLine("region")]
    static void Region(PlayLine line, PlayHead head)
    {
        var regionId = line.Text("the id of a region");
        head.Prepare(() =>
        {
            if (!GameDB.RegionTable.Contains(regionId)) throw line.Wrong($"there is no region {regionId}");
            Unlock(regionId);
            BasicStorage.LastVisitStoryId = regionId;
            StorageModule.Save<BasicStorage>();
        });
    }

    /// <summary>"with town-tutorial" lets a play meet the town's tutorial and its first scene; otherwise both are skipped.</summary>
    [PlayWith("town-tutorial")]
    static void TownTutorialWord(PlayHead head, bool isMet)
    {
        if (isMet) return;
        head.Config[TownTutorial.SKIP_SWITCH] = "True";
        head.Prepare(ComeHome);
    }

    /// <summary>Skips the tutorial in a game that is at its title, so that the town is free from the start.</summary>
    public static void SkipTutorial()
    {
        GameSystem.Config.KeyValues[TownTutorial.SKIP_SWITCH] = "True";
        ComeHome();
    }

    /// <summary>Marks the scene that announces the first quest as seen, so that none plays when the town is entered.</summary>
    public static void ComeHome()
    {
        CommonQuests.First().UnlockCutscene.ForEach(See);
        CharacterViewModule.CorrectCharacterUnlockInfos();
        StorageModule.Save<StoryStorage>();
    }

    /// <summary>Does quests, with their props, people, regions and the first of each choice of clothes. Gifts pay nothing.</summary>
    public static void ClearQuestsUpTo(string questId)
    {
        foreach (var quest in CommonQuests)
        {
            foreach (var scene in quest.UnlockCutscene.Concat(quest.ClearCutscene)) See(scene);
            Clear(quest);
            if (quest.Id == questId) break;
        }
        CharacterViewModule.CorrectCharacterUnlockInfos();
        StorageModule.Save<StoryStorage>();
        StorageModule.Save<CostumeStorage>();
    }

    static IEnumerable<QuestRow> CommonQuests => GameDB.QuestTable.Rows.Where(quest => QuestGroupModule.IsDefaultQuestGroup(quest.QuestGroupId));

    static void Clear(QuestRow quest)
    {
        var (chapter, episode) = (quest.ChapterNum, quest.EpisodeNum);
        if ((StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber) != (chapter, episode)) StoryStorage.CompletedDayQuests.Clear();
        StoryStorage.CurrentAreaNumber = chapter;
        StoryStorage.CurrentDayNumber = episode;
        StoryStorage.CompletedDayQuests.AddIfNotExist(quest.Id);
        StoryStorage.QuestGroups.Raw.GetOrNew(chapter - 1)[episode - 1] = QuestGroupModule.DEFAUL_QUEST_GROUP_ID;
        StoryQuestDB.Reload();
        if (StoryQuest.IsCurrentEpisodeCleared() && StoryQuest.GetClearReward(chapter, episode).Id is { } gift) StoryStorage.ReceivedRewards.Add(gift);
        if (StoryQuest.IsCurrentChapterCleared() && GameDB.ChapterTable.Rows.Find(row => row.ChapterNum == chapter) is { } card)
            StoryStorage.StoryClearInfo[card.Id] = new() { StoryId = card.Id, ClearTime = Time.UtcNow.ToClockTime() };
    }

    static void See(string scene)
    {
        if (StoryStorage.SeenCutscenes.Contains(scene)) return;
        StoryStorage.SeenCutscenes.Add(scene);
        foreach (var visit in CutsceneOutline.Read(scene))
        {
            if (visit.UnlocksRegion) Unlock(visit.RegionId);
            foreach (var change in visit.PropChanges) TownModule.RecordPropChange(TownModule.GetRegionMapKey(visit.RegionId, visit.Map)!, change);
        }
        foreach (var choice in TownCutsceneData.Load(scene)!.GetActionList().OfType<TownCutsceneRewardAction>())
            CostumeStorage.CollectCostumes.Add(choice.RewardInfo!.GetRewardItems()[0]);
        GameDB.TownCutsceneTable.Find(scene)?.CharacterArrangement.ForEach(CharacterViewModule.SaveCharacterArrangementInfo);
    }

    static void Unlock(string regionId)
    {
        if (!StoryStorage.CheckRegionUnlocked(regionId)) StoryStorage.UnlockedEpisodes.Add(regionId);
        StorageModule.Save<StoryStorage>();
    }
}
