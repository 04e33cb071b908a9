using System.Collections;

namespace Varnok;

// This part handles everything from the click on a quest until the player can move in the town again. Menu and map are blocked all the
// time, even while the list is closed.
public abstract partial class StoryDialog<TItem, TEntry>
{
    const float ENTER_TOWN_SHOW_DIALOG_DELAY = 0.5f, BOUNCE_DURATION = 0.175f, BOUNCE_SCALE = 1.2f;

    [Injection] readonly StarStatus starStatus = null!;
    [Managed] Chore? questChore;

    /// <summary>Whether a quest was cleared since the list was last open.</summary>
    bool isAfterClear;

    /// <summary>Marks a row as done before it disappears.</summary>
    protected virtual IEnumerator? Tick(TItem item) => null;

    protected void StartQuest(SceneNode button)
    {
        if (!IsInteractable() || button.GetComponentInParent<TItem>() is not { } item || GameDB.QuestTable.Find(item.QuestId) is not { } quest) return;
        var isForced = IsQuestForced;
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.QuestSelectForced }.Dispatch();
        RemoveTutorialArrow();
        questChore = Chore.Create(SyncResources.Star < quest.Cost ? AskForStars(isForced) : ProcessClearQuest(item, quest));
        questChore.OnFinished += EndQuest;
        questChore.Execute();
    }

    /// <param name="isForced">Whether the tutorial has locked the list, and leads the player to the stage by itself.</param>
    IEnumerator AskForStars(bool isForced)
    {
        var dialog = CharacterReplaceTemplateDialog.Show(
            I18N.GetText("dialog_noStarTitle"), I18N.GetText("dialog_noStarDesc"), I18N.GetText("btn_startNow"), "UI/NeedStarDialog", "ContentImage",
            DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside);
        yield return dialog.WaitForClose();
        if (!dialog.IsConfirmed && !isForced) yield break;
        yield return CloseAndReturn();
        if (!isForced) new PlayStageMenu.PlayCurrentStageCall().Dispatch();
    }

    IEnumerator ProcessClearQuest(TItem item, QuestRow quest)
    {
        yield return PayAndStrikeOff(item, quest.Cost);
        isAfterClear = true;
        ShowCounters(StatusType.None);
        yield return CloseDialogImpl(showCharacter: false);
        yield return storyQuest.ClearQuest(quest.Id, quest.Cost);

        if (StoryQuest.IsChapterFirstQuestCleared(quest.Id)) yield return storyQuest.ShowChapterStartDialog();
        if (StoryQuest.IsEpisodeFirstQuestCleared(quest.Id))
        {
            yield return storyQuest.ShowEpisodeStartDialog();
            SetProgressStatus(StoryQuest.GetEpisodeProgress(zeroToMax: true));
        }

        var isEpisodeCleared = StoryQuest.IsCurrentEpisodeCleared();
        if (isEpisodeCleared)
        {
            // These are read first, because the list moves the story on to the next episode when it opens.
            var (chapter, episode) = (StoryStorage.CurrentAreaNumber, StoryStorage.CurrentDayNumber);
            yield return ShowDialogImpl(isEndEpisode: true);
            yield return storyQuest.CloseEpisode(chapter, episode);
        }
        yield return storyQuest.UpdateUnlockableQuest();

        new CharacterViewModule.SetCharacterVisibleCall { Status = true, Immediately = true }.Dispatch();
        if (!isEpisodeCleared)
        {
            GiveTownBack();
            yield break;
        }
        ShowCounters(StatusType.All);
        showChore.SafeCancel();
        showChore = Chore.Execute(ShowWhenFree, ENTER_TOWN_SHOW_DIALOG_DELAY);
    }

    /// <summary>Shows the payment. The stars are only taken after the quest's cutscenes.</summary>
    IEnumerator PayAndStrikeOff(TItem item, int cost)
    {
        var button = item.StartButton.Transform;
        starStatus.SetTrackMode(isTrackMode: false, SyncResources.Star - cost);
        yield return starStatus.FlyToTarget(button.FindChildByName<RectTransform>("Image")!, cost);
        yield return TweenAnimation.Play(TweenAnimation.Scale(button, Vector3.One, new(BOUNCE_SCALE), BOUNCE_DURATION, Easing.BackOut));
        yield return TweenAnimation.Play(TweenAnimation.Scale(button, new(BOUNCE_SCALE), Vector3.One, BOUNCE_DURATION, Easing.BackOut));
        SoundModule.PlaySound("QuestComplete");
        yield return Tick(item);
        if (item.Index >= 0) yield return List.RemoveItemWithAnimation(item.Index);
    }

    /// <summary>Ends the quest. If a step has failed, gives the town back to the player.</summary>
    void EndQuest(Chore chore)
    {
        if (chore.IsCanceled)
        {
            isAfterClear = false;
            if (IsActive) OnClosed();
            PutAway();
            storyQuest.RescueTown();
            GiveTownBack();
        }
        new StoryQuest.QuestAttemptEnded().Dispatch();
    }
}
