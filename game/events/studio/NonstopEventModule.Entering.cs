using System.Collections;
using ProgressUIType = Varnok.NonstopEventInfoMenu.ProgressUIType;

namespace Varnok;

// The part of the module for entering the studio: welcomes the player and shows the result of the last stage.
public partial class NonstopEventModule
{
    /// <summary>The character who runs the studio, a photographer.</summary>
    public const string HOST_ID = "justin";

    const string FIRST_WELCOME_CUTSCENE_NAME = "tc_studioWelcome", SEASON_FIRST_WELCOME_CUTSCENE_NAME = "tc_studioWelcomeSeason";
    const string STAGE_CLEAR_CUTSCENE_NAME = "tc_studioStageClear", STAGE_FAIL_CUTSCENE_NAME = "tc_studioStageFail";
    const string PHASE_CLEAR_CUTSCENE_NAME = "tc_studioPhaseClear", NEXT_PHASE_CUTSCENE_NAME = "tc_studioNextPhase";

    /// <summary>The position of the host, who stands nearer to the edge than others because he spreads his arms wide.</summary>
    static readonly Vector3 hostPosition = UICharacterEffect.RIGHT_CHARACTER_POSITION with { X = -70 };

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;
    [Injection] readonly TownCutscene townCutscene = null!;
    [Injection] readonly SyncReportModule syncReportModule = null!;
    [Managed] Chore? enterProcessChore;
    [Managed] UICharacterEffect? hostEffect;

    /// <summary>True from loading the town in the studio until <see cref="TownModule.LoadCompleted"/>, so that others wait.</summary>
    bool isEntryDue;

    public class EnterProcessCompleted : MessageBase;

    public bool IsEnterProcessRunning() => isEntryDue || enterProcessChore is { IsExecuting: true };

    static void ShowProgress()
    {
        new NonstopEventInfoMenu.SetEventProgressCall().Dispatch();
        new PlayNonstopEventMenu.UpdateValueCall().Dispatch();
    }

    static IEnumerator ShowUpdateProgressAnimation(ProgressUIType progressUIType, bool keepMenuShown)
    {
        var completed = WaitFor.Message<NonstopEventInfoMenu.UpdateProgressCompleted>();
        new NonstopEventInfoMenu.UpdateProgressCall { ProgressUIType = progressUIType, KeepMenuShown = keepMenuShown }.Dispatch();
        yield return completed;
    }

    void PrepareEnterProcess()
    {
        isEntryDue = IsInStudio;
        enterProcessChore = Chore.Create(ProcessEnterEventRegion);
        enterProcessChore.OnFinished += _ =>
        {
            SetMenuAndStatusVisible(visible: true, instantApply: false);
            new EnterProcessCompleted().Dispatch();
        };
    }

    [Handler(ChoreScheme.MultipleManaged)]
    IEnumerator Handler(TownModule.LoadCompleted msg)
    {
        isEntryDue = false;
        // The cutscenes in the studio load its map again.
        if (IsEnterProcessRunning()) yield break;
        var left = CurrentEventId;
        CurrentEventId = "";
        var hasEntered = msg.RegionId == EVENT_REGION_ID;
        // If the season ended during a stage, the studio still belongs to that one and not to the next.
        if (hasEntered) CurrentEventId = IsEventAvailable() ? dataManager.CurrentSeason : BasicStorage.LastPlayedNonstopEventSeason ?? "";
        else if (!townCutscene.IsOnPlaying) lastRegionId = msg.RegionId;
        if (hasEntered ? !IsEventAvailable() : !IsEndNoticeDue(left)) yield break;

        if (worldMapModule.IsWorldMapOpened()) yield return WaitFor.Message<WorldMapModule.WorldMapClosed>();
        if (hasEntered) enterProcessChore!.Execute();
        else yield return NoticeEventEnd(left, menuHideInstantly: true);
    }

    /// <summary>Whether to tell now that the season has ended. During an arrival in town, this waits for its turn.</summary>
    bool IsEndNoticeDue(string id) => id.Length > 0 && !(dataManager.EventStatus && dataManager.CheckCurrentEventId(id))
        && !dataManager.IsEndNoticeShown(id) && TownPopupSequenceModule.IsSequenceEnd();

    IEnumerator ProcessEnterEventRegion()
    {
        SetMenuAndStatusVisible(visible: false, instantApply: true);
        yield return TryPlayWelcomeCutscene();
        new EventTimeStatus.SetEventInfoCall { EventInfo = dataManager.EventInfo }.Dispatch();
        ShowProgress();
        if (IsEventPlayable()) yield return ProcessStageResult();
    }

    IEnumerator TryPlayWelcomeCutscene()
    {
        var last = BasicStorage.LastPlayedNonstopEventSeason;
        if (last == CurrentEventId) yield break;
        yield return PlayCutscene(string.IsNullOrEmpty(last) ? FIRST_WELCOME_CUTSCENE_NAME : SEASON_FIRST_WELCOME_CUTSCENE_NAME);
        BasicStorage.LastPlayedNonstopEventSeason = CurrentEventId;
        StorageModule.Save<BasicStorage>();
    }

    IEnumerator ProcessStageResult()
    {
        var progress = dataManager.CurrentProgress;
        var (phase, level, isCleared) = (progress.Phase, progress.Level, progress.IsStageCleared);
        if (!isCleared && !progress.IsStageFailed) yield break;
        yield return AtEnd.GoOn(() =>
        {
            if (isCleared)
            {
                // Paid already, unless the celebration has failed before its gift.
                dataManager.GainEventReward(phase);
                dataManager.SetNextLevel();
            }
            else dataManager.ResetLevel();
            syncReportModule.ReportPhotoStudioPlayed(progress.Group, phase, progress.Phase, level, progress.Level, isCleared);
            ShowProgress();
        });
        if (isCleared) yield return Celebrate(phase, dataManager.IsLastLevel(), dataManager.IsLastPhase());
        else if (level > 0)
        {
            yield return PlayCutscene(STAGE_FAIL_CUTSCENE_NAME);
            yield return ShowUpdateProgressAnimation(ProgressUIType.Film, keepMenuShown: true);
        }
    }

    IEnumerator Celebrate(int phase, bool isLastLevel, bool isLastPhase)
    {
        yield return PlayCutscene(STAGE_CLEAR_CUTSCENE_NAME);
        yield return ShowUpdateProgressAnimation(ProgressUIType.Film, keepMenuShown: true);
        if (!isLastLevel) yield break;
        yield return PlayCutscene(PHASE_CLEAR_CUTSCENE_NAME);
        yield return ShowUpdateProgressAnimation(ProgressUIType.Giftbox, keepMenuShown: false);
        yield return GainPhaseClearReward(phase);
        if (isLastPhase) yield return ShowNoticeDialog(PhotoStudioInfoDialog.DialogType.Complete, CurrentEventId).WaitForClose();
        else yield return PlayCutscene(NEXT_PHASE_CUTSCENE_NAME);
    }

    /// <summary>Pays the reward for a phase and then shows it, as the season may end while the dialog is open.</summary>
    IEnumerator GainPhaseClearReward(int phase)
    {
        if (!IsEventPlayable() || dataManager.GainEventReward(phase) is not { } reward) yield break;

        hostEffect = new();
        hostEffect.Setup();
        yield return AtEnd.GiveBack(() => Smart.Cleanup(ref hostEffect));
        new UICharacterEffect.Show
        {
            ShowLeft = false,
            ShowRightForce = true,
            RightCharacterId = HOST_ID,
            RightCharacterPosition = hostPosition,
            RightAnimation = CharacterAnimation.AnimType.Joy1,
            RightAnimationLoop = CharacterAnimation.AnimType.Standing,
            SortingOrder = dialogCanvas.SortingOrder + 1,
        }.Dispatch();
        var dialog = ShowReward(reward);
        yield return dialog.WaitForClosing();

        var hidden = new WaitForMessage<UICharacterEffect.Hidden>();
        new UICharacterEffect.Hide().Dispatch();
        yield return hidden;
        yield return dialog.WaitForClose();
    }

    ChoreSignal? PlayCutscene(string id) => townCutscene.Play(id, isFirst: true, isLast: true, useSkipButton: false, useAutoPlayToggle: false);
}
