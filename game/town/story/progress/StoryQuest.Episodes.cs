using System.Collections;

namespace Varnok;

// This part begins and ends episodes and chapters.
public partial class StoryQuest
{
    const float CHAPTER_START_CAMERA_ZOOM_DURATION = 3, CHAPTER_START_CAMERA_MOVE_DURATION = 1.5f, CHAPTER_START_DIALOG_DELAY = 1, EVALUATION_DELAY = 0.3f;
    const float FIREWORK_SCALE = 100;

    static readonly Vector3 bannerRoom = new(0, 0.45f, 0);

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;
    [Injection] readonly WorldMapModule worldMapModule = null!;
    [Managed] Chore? fireworksChore;
    [Managed] readonly List<FXPlayer> fireworks = [];

    /// <summary>Returns the reward of an episode; empty if the player has already got it.</summary>
    public static ClearRewardDB.RewardData GetClearReward(int chapter, int episode)
    {
        var reward = ClearRewardDB.Data.ElementAtOrDefault(chapter - 1)?.ElementAtOrDefault(episode - 1) ?? default;
        if (reward.Id == null) LogSystem.Warning($"클리어 보상이 설정되어 있지 않습니다. Chapter: {chapter}, Episode: {episode}");
        return reward.Id == null || StoryStorage.ReceivedRewards.Contains(reward.Id) ? default : reward;
    }

    public void GiveClearReward(ClearRewardDB.RewardData reward)
    {
        if (string.IsNullOrEmpty(reward.Id) || StoryStorage.ReceivedRewards.Contains(reward.Id)) return;
        if (ClearRewardDB.ConvertToServerItems(reward) is { Count: > 0 } items) syncReportModule.GainStoryReward(reward.Id, items);
        StoryStorage.ReceivedRewards.Add(reward.Id);
        StorageModule.SaveNow<StoryStorage>();

        // Infinite lives and boosters are kept in this save, and not in the account.
        StorageModule.SaveNow<BasicStorage>();
    }

    public IEnumerator ShowEpisodeStartDialog()
    {
        FillUpLives();
        yield return EpisodeStartDialog.Show(DialogOptions.AutoClose).WaitForClose();
    }

    /// <summary>Goes to the region where the chapter plays, and announces the chapter there.</summary>
    public IEnumerator ShowChapterStartDialog()
    {
        if (FindChapter(Chapter) is not { } row || GameSystem.FindModule<TownCameraController>() is not { } camera) yield break;
        yield return TownCanvasController.Block();
        UnlockRegion(row.StartRegionId);
        yield return worldMapModule.ChangeTo(
            row.StartRegionId, map: null, silentUpdate: true, exceptCharacter: false, focusDefaultCharacter: false, cameraSize: 0, Vector3.Zero);

        // The camera moves to the middle of the place, and then up until the characters stand below the banner.
        TownCameraController.SetCameraMode(TownCameraController.State.Focus);
        yield return AtEnd.GiveBack(TownCameraController.EndFocus);
        TownCameraController.FocusPosition(
            TownCameraController.GetInitialCameraPosition() + bannerRoom, camera.MaxCameraSize, CHAPTER_START_CAMERA_MOVE_DURATION);
        camera.ZoomInOutCamera(camera.MaxCameraSize, CHAPTER_START_CAMERA_ZOOM_DURATION, Easing.SineIn);
        yield return WaitFor.GameSeconds(CHAPTER_START_DIALOG_DELAY);
        yield return ChapterStartDialog.Show(I18N.GetText(row.Title), row.ChapterNum, DialogOptions.AutoClose | DialogOptions.NoBackground).WaitForClose();
    }

    /// <summary>Gives the episode's reward. After a chapter's last one, also shows its card and asks for an opinion of the game.</summary>
    public IEnumerator CloseEpisode(int chapter, int episode)
    {
        yield return ShowEpisodeClearDialog(GetClearReward(chapter, episode));
        if (episode == EpisodeCountOf(chapter)) yield return CloseChapter(chapter);
        else TransitionManager.TransitionOff();
    }

    /// <summary>Returns the dialogs that should have closed the last episode, if the game ended before they came; normally null.</summary>
    public IEnumerator? FindMissedClosing()
    {
        if (Cleared.Count > 0 && !IsCurrentEpisodeCleared() || Cleared.Count == 0 && IsTutorialEpisode()) return null;
        var (chapter, episode) = GetShownEpisode();
        if (EpisodeCountOf(chapter) == 0) return null;
        if (GetClearReward(chapter, episode).Id != null) return CloseEpisode(chapter, episode);
        var owesCard = episode == EpisodeCountOf(chapter) && FindChapter(chapter) is { } row && !StoryStorage.StoryClearInfo.ContainsKey(row.Id);
        return owesCard ? CloseChapter(chapter) : null;
    }

    /// <summary>Gives the reward and shows it. At the end, the screen is covered by a curtain.</summary>
    public IEnumerator ShowEpisodeClearDialog(ClearRewardDB.RewardData reward)
    {
        FreezeRewardCounters(isFrozen: true);
        GiveClearReward(reward);
        yield return EpisodeClearDialog.Show(reward, DialogOptions.AutoClose).WaitForClosing();
        FreezeRewardCounters(isFrozen: false);
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
    }

    public IEnumerator ShowChapterClearDialog(int chapterNumber)
    {
        if (FindChapter(chapterNumber) is not { } row) yield break;
        yield return TransitionManager.PlayTransition<ChapterClearDialog.DialogOpened>(
            TransitionType.Focus, () => ChapterClearDialog.Show(row.Id), waitTransitionOff: false);
        fireworksChore = Chore.Execute(ChapterClearFireworks);
        yield return WaitFor.Message<ChapterClearDialog.DialogCanceled>();

        // The card closes by game time and the curtain by real time, so either of them may be first.
        var closed = WaitFor.Message<ChapterClearDialog.DialogClosed>();
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        yield return closed;
        TransitionManager.TransitionOff();
        Smart.Cleanup(ref fireworksChore);
        foreach (var firework in fireworks) firework.Cleanup();
        fireworks.Clear();
    }

    public IEnumerator ChapterClearFireworks()
    {
        yield return WaitFor.Seconds(0.5f);
        LaunchFirework(new(-330, 120, 0));
        yield return WaitFor.Seconds(0.3f);
        LaunchFirework(new(330, 120, 0));
    }

    /// <summary>Gives the town back to the player after a flow broke off: opens curtains, and shows and unblocks everything.</summary>
    public void RescueTown()
    {
        if (TransitionManager.OnTransition) TransitionManager.TransitionOff();
        new CharacterViewModule.SetCharacterVisibleCall { Status = true, Immediately = true }.Dispatch();
        TownCanvasController.ForgetBlocks();
        ReleaseTown();
    }

    /// <summary>Releases everything that the story itself has hidden or frozen.</summary>
    void ReleaseTown()
    {
        ShowMenus(isShown: true);
        TownCameraController.EndFocus();
        FreezeRewardCounters(isFrozen: false);
        playerStatus.SetStarTrackMode(isTrackMode: true, customValue: 0);
    }

    /// <summary>Fills up the lives for a new episode. Their counter stays frozen until the dialog lets them fly there.</summary>
    static void FillUpLives()
    {
        if (Heart.CurrentState.Count >= Heart.MAX_COUNT) return;
        EntitySystem.Get<HeartStatus>()?.SetTrackMode(isTrackMode: false, Heart.CurrentState);
        Heart.Refill();
        StorageModule.SaveNow<BasicStorage>();
    }

    /// <summary>Freezes the counters of rewards until an icon lands on them, or lets them follow the balance again.</summary>
    static void FreezeRewardCounters(bool isFrozen)
    {
        EntitySystem.Get<HeartStatus>()?.SetTrackMode(!isFrozen, Heart.CurrentState);
        EntitySystem.Get<CoinStatus>()?.SetTrackMode(!isFrozen, SyncResources.Coin);
        EntitySystem.Get<EventTicketStatus>()?.SetTrackMode(!isFrozen, SyncResources.EventTicket);
    }

    IEnumerator CloseChapter(int chapter)
    {
        yield return ShowChapterClearDialog(chapter);
        if (TransitionManager.OnTransition) TransitionManager.TransitionOff();
        if (BasicStorage.IsEvaluated) yield break;
        yield return WaitFor.GameSeconds(EVALUATION_DELAY);
        yield return TownPopupSequenceModule.ShowEvaluationDialog($"StoryCleared_{Chapter}");
    }

    void LaunchFirework(Vector3 place)
    {
        var firework = FXPlayer.Spawn("FX/Template/FX_stageclear_firework_01", place, angle: 0, FIREWORK_SCALE, "UIRoot/DialogCanvas");
        fireworks.Add(firework);
        firework.SetSortingOrder(dialogCanvas.SortingOrder + 1);
        firework.Run();
        SoundModule.PlaySound("Effect_FireworkExplode");
    }
}
