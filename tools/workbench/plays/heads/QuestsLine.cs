namespace Workbench;

/// <summary>The head lines that prepare the town.</summary>
public static class QuestsLine
{
    /// <summary>"quests q013004": the town as the scenes up to the end of that quest leave it.</summary>
    [PlayHeadLine("quests")]
    static void Quests(PlayLine line, PlayHead head)
    {
        var questId = line.Text("the id of a quest");
        head.Prepare(() =>
        {
            if (!GameDB.QuestTable.Contains(questId)) throw line.Wrong($"there is no quest {questId}");
            SeeScenesUpTo(questId);
        });
    }

    /// <summary>"region Showroom": the player was there last.</summary>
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

    /// <summary>Props, people and regions; which quests count as done, and what they paid, stays as it is.</summary>
    public static void SeeScenesUpTo(string questId)
    {
        foreach (var quest in GameDB.QuestTable.Rows.Where(quest => QuestGroupModule.IsDefaultQuestGroup(quest.QuestGroupId)))
        {
            foreach (var scene in quest.UnlockCutscene.Concat(quest.ClearCutscene)) See(scene);
            if (quest.Id == questId) break;
        }
        CharacterViewModule.CorrectCharacterUnlockInfos();
        StorageModule.Save<StoryStorage>();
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
        GameDB.TownCutsceneTable.Find(scene)?.CharacterArrangement.ForEach(CharacterViewModule.SaveCharacterArrangementInfo);
    }

    static void Unlock(string regionId)
    {
        if (!StoryStorage.CheckRegionUnlocked(regionId)) StoryStorage.UnlockedEpisodes.Add(regionId);
        StorageModule.Save<StoryStorage>();
    }
}
