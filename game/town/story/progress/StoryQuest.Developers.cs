/*
 * Lets developers reset the story or jump to a quest by its id. Both work by rewriting the saved
 * state: the reset restores the defaults and reloads the quest table, while the jump rebuilds the
 * lists of cleared quests and seen cutscenes and hands over to MoveTo.
 */
using System.Collections;

namespace Varnok;

public partial class StoryQuest
{
    [DevCommand("Varnok Progress", "Reset story")]
    public void Dev_ResetStoryQuest()
    {
        if (GameSystem.FindModule<AppStateModule>()?.CurrentState == AppStateModule.State.Town) InitializeStory();
        StorageModule.MakeDefault<StoryStorage>();
        StorageModule.SaveNow<StoryStorage>();
        // The table may still hold the overrides of a quest group chosen in the old save, so it is
        // loaded afresh.
        StoryQuestDB.Reload();
        BasicStorage.LastVisitStoryId = TownModule.DEFAULT_REGION_ID;
        BasicStorage.CharacterArrangementInfo.Clear();
        StorageModule.SaveNow<BasicStorage>();
    }

    [DevCommand("Varnok Progress", "Quest Progress")]
    public IEnumerator Dev_ChangeQuestProgress() => DevQuestion.Ask("Quest Progress", "변경할 퀘스트 입력", id =>
    {
        if (GameDB.QuestTable.Find(id) is { } target) JumpTo(target);
    });

    /// <summary>Makes a quest the only open one. All that leads to it counts as done and seen.</summary>
    public void JumpTo(QuestRow target)
    {
        var cleared = new List<string>();
        AddConditionsOf(target.Id);
        // Tuples compare chapter first, then episode, so (2, 3) comes before (3, 1). The query
        // runs only when it is enumerated below, by which time the cleared list is complete.
        var behind = GameDB.QuestTable.Rows.Where(
            quest => (quest.ChapterNum, quest.EpisodeNum).CompareTo((target.ChapterNum, target.EpisodeNum)) < 0 || cleared.Contains(quest.Id));
        StoryStorage.SeenCutscenes.Clear();
        StoryStorage.SeenCutscenes.AddRange(behind.SelectMany(quest => quest.UnlockCutscene.Concat(quest.ClearCutscene)).Distinct());
        CharacterViewModule.CorrectCharacterArrangementHistory();
        MoveTo(target.ChapterNum, target.EpisodeNum, cleared, current: [target.Id]);

        void AddConditionsOf(string questId)
        {
            foreach (var condition in GameDB.QuestTable.Find(questId)?.UnlockCondition ?? [])
            {
                // Goes down first, so earlier conditions precede later ones: if A needs B and B
                // needs C, the list becomes C, B. The target itself is left out.
                AddConditionsOf(condition);
                cleared.AddIfNotExist(condition);
            }
        }
    }
}
