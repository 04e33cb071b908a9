using System.Collections;

namespace Varnok;

/// <summary>
/// Keeps the player's progress in the story. A quest first becomes unlockable, then current when the to-do list next opens, and is cleared
/// for stars. An episode only ends when the first quests of the next one become current.
/// </summary>
public partial class StoryQuest : Module
{
    [Injection] readonly SyncReportModule syncReportModule = null!;
    [Injection] readonly PlayerStatus playerStatus = null!;
    [Injection] readonly QuestGroupModule questGroupModule = null!;

    /// <summary>Whether the quests in <see cref="NewUnlockableQuests"/> wait to become current.</summary>
    bool needUpdateCurrentQuests;

    /// <summary>Whether the waiting quests belong to the next episode.</summary>
    bool needUpdateCurrentEpisode;

    /// <summary>The quests that the last search has found.</summary>
    public List<QuestRow> NewUnlockableQuests { get; } = [];

    static int Chapter => StoryStorage.CurrentAreaNumber;
    static int Episode => StoryStorage.CurrentDayNumber;
    static List<string> Cleared => StoryStorage.CompletedDayQuests;

    public override void OnRegistered()
    {
        // A login does this too, but the town can also be entered without one.
        StoryQuestDB.OverrideDataByQuestGroup(StoryStorage.QuestGroups);
        var quests = QuestsOf(Chapter, Episode);
        if (quests.Count == 0 || !Cleared.Concat(StoryStorage.CurrentQuests).All(quests.ContainsKey))
            LogSystem.Warning("올바르지 않은 StoryStorage 데이터가 존재합니다.");
    }

    /// <summary>Releases the status bar, which stays when the town goes.</summary>
    public override void OnUnregistering() => ReleaseTown();

    public bool IsQuestUnlockable(string questId) => IsQuestUnlockable(questId, Chapter, Episode);

    /// <summary>Whether a quest can open: it is neither done nor open, and the quests of its episode that it needs are done.</summary>
    public bool IsQuestUnlockable(string questId, int targetChapter, int targetEpisode)
    {
        var quests = QuestsOf(targetChapter, targetEpisode);
        if (Cleared.Contains(questId) || StoryStorage.CurrentQuests.Contains(questId) || !quests.TryGetValue(questId, out var quest)) return false;
        foreach (var condition in quest.UnlockCondition)
        {
            if (!quests.ContainsKey(condition)) LogSystem.Error("유효하지 않은 UnlockCondition 존재, ID: " + condition);
            if (!Cleared.Contains(condition)) return false;
        }
        return true;
    }

    /// <summary>Makes those quests current that can open now.</summary>
    public void UpdateQuest()
    {
        if (UpdateUnlockableQuestImpl()) UpdateCurrentQuestImpl();
    }

    /// <summary>Looks for quests that can open, in the next episode if this one has none left. Returns whether any wait.</summary>
    public bool UpdateUnlockableQuestImpl()
    {
        if (needUpdateCurrentQuests) return true;
        NewUnlockableQuests.Clear();
        if (IsFinalQuestCleared()) return false;
        FindUnlockable(Chapter, Episode);
        if (NewUnlockableQuests.Count == 0 && StoryStorage.CurrentQuests.Count == 0 && GetNextChapterAndEpisode(out var chapter, out var episode))
        {
            questGroupModule.DecideQuestGroup(chapter, episode);
            FindUnlockable(chapter, episode);
            needUpdateCurrentEpisode = true;
        }
        needUpdateCurrentQuests = NewUnlockableQuests.Count > 0;
        return needUpdateCurrentQuests;
    }

    public void UpdateCurrentQuestImpl()
    {
        if (!needUpdateCurrentQuests) return;
        foreach (var quest in NewUnlockableQuests) StoryStorage.CurrentQuests.AddIfNotExist(quest.Id);
        if (needUpdateCurrentEpisode) ProcessCompleteCurrentEpisode();
        needUpdateCurrentQuests = needUpdateCurrentEpisode = false;
        StorageModule.SaveNow<StoryStorage>();
    }

    /// <summary>Goes on to the next episode. Saves chapter and number together, as one alone would mean an earlier episode.</summary>
    public void ProcessCompleteCurrentEpisode()
    {
        if (!GetNextChapterAndEpisode(out var chapter, out var episode)) return;
        ProcessNewEpisode(episode);
        ProcessNewChapter(chapter);
        StorageModule.SaveNow<StoryStorage>();
    }

    /// <summary>Plays the quest's cutscenes, records it as done and then takes the stars. It stays done if these are refused.</summary>
    public IEnumerator ClearQuest(string questId, int cost)
    {
        if (StoryStorage.CurrentQuests.Contains(questId)) yield return PlayCutscene(GetClearCutscenes(questId), questId);
        if (ClearQuestImpl(questId)) syncReportModule.UseStar(cost);
        if (IsEpisodeFirstQuestCleared(questId)) FillUpLives();
        playerStatus.SetStarTrackMode(isTrackMode: true, customValue: 0);
    }

    /// <summary>Records a quest as done. Returns false if it isn't current.</summary>
    public bool ClearQuestImpl(string questId)
    {
        if (!StoryStorage.CurrentQuests.Remove(questId))
        {
            LogSystem.Error("CurrentQuests에 존재하지 않는 퀘스트를 클리어하려고 시도함");
            return false;
        }
        Cleared.Add(questId);
        StorageModule.SaveNow<StoryStorage>();
        new QuestCompleted { QuestId = questId }.Dispatch();
        new StoryQuestMenu.UpdateCall().Dispatch();
        return true;
    }

    /// <summary>Unlocks a region on the world map, for good.</summary>
    public void UnlockRegion(string regionId)
    {
        if (!GameDB.RegionTable.Contains(regionId) || StoryStorage.CheckRegionUnlocked(regionId)) return;
        StoryStorage.UnlockedEpisodes.Add(regionId);
        StorageModule.SaveNow<StoryStorage>();
    }

    public void InitializeStory() => MoveTo(chapter: 1, episode: 1, cleared: [], current: []);

    static void ProcessNewEpisode(int episode)
    {
        StoryStorage.CurrentDayNumber = episode;
        Cleared.Clear();
    }

    static void ProcessNewChapter(int chapter) => StoryStorage.CurrentAreaNumber = chapter;

    void FindUnlockable(int chapter, int episode) =>
        NewUnlockableQuests.AddRange(QuestsOf(chapter, episode).Values.Where(quest => IsQuestUnlockable(quest.Id, chapter, episode)));

    void MoveTo(int chapter, int episode, List<string> cleared, List<string> current)
    {
        ProcessNewEpisode(episode);
        ProcessNewChapter(chapter);
        Cleared.AddRange(cleared);
        StoryStorage.CurrentQuests.Clear();
        StoryStorage.CurrentQuests.AddRange(current);
        NewUnlockableQuests.Clear();
        needUpdateCurrentQuests = needUpdateCurrentEpisode = false;
        StorageModule.SaveNow<StoryStorage>();
    }
}
