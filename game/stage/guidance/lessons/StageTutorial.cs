using System.Collections;

namespace Varnok;

/// <summary>
/// Runs the scripted lesson of a stage, step by step. It only announces what a step wants; mask, input, hints and panels obey.
/// </summary>
public partial class StageTutorial : ResettableEntity
{
    const string TUTORIAL_SOUND = "show_help";

    readonly TutorialWaitForStableBegin waitForStableBeginMsg = new();

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Adviser adviser = null!;
    [Injection] readonly Grid grid = null!;
    [PostInjection] readonly Stage stage = null!;
    [Managed] Chore? timerChore;

    /// <summary>None in a play without a lesson.</summary>
    StageTutorialInfo? tutorialInfo;
    int currentIndex, currentSceneIndex;
    bool isPlaying, isWaitForStable, isTutorialDelay, isStartConditionCleared, isClearReserved;

    /// <summary>The entrance has left the chosen boosters for the end of the first scene's steps.</summary>
    bool isHoldingBoosters;

    /// <summary>Seconds since the step began, and those of the pause that the last step is still owed.</summary>
    float timer, delayAfterAction;

    /// <summary>The player is not free to move.</summary>
    public bool IsTutorialRunning => isPlaying || isWaitForStable || isTutorialDelay;

    /// <summary>The step on the screen, if any.</summary>
    public StageTutorialAction? ShownStep => isPlaying ? CurrentStep : null;

    /// <summary>The step that is shown, or else the next.</summary>
    StageTutorialAction? CurrentStep => tutorialInfo?.Actions.ElementAtOrDefault(currentIndex);

    /// <summary>A finished play keeps its step: it may be continued.</summary>
    bool IsHeld => stage.IsFinished || isClearReserved;

    public bool HasNextTutorial() => CurrentStep != null;
    public bool HasNextTutorial(int sceneIndex) => CurrentStep?.WaitForScene <= sceneIndex;

    protected override bool OnSetup()
    {
        tutorialInfo = IsTutorialEnable() ? LoadTutorial(stageData.StageTutorialInfo) : null;
        canvas.SetActive(tutorialInfo != null);
        if (tutorialInfo == null) return true;
        isWaitForStable = true;
        isHoldingBoosters = HasNextTutorial(sceneIndex: 0);
        timerChore = Chore.Execute(TimerChore);
        return true;
    }

    protected override void OnCleanup()
    {
        RemovePieces();
        canvas.SetActive(false);
        tutorialInfo = null;
        currentIndex = currentSceneIndex = 0;
        delayAfterAction = 0;
        isPlaying = isWaitForStable = isTutorialDelay = isStartConditionCleared = isClearReserved = isHoldingBoosters = false;
    }

    bool IsTutorialEnable()
    {
        var (info, lesson) = (stageData.PlayInfo, stageData.StageTutorialInfo);
        if (!TutorialOptions.IsTutorialOn || info.Kind == StageKind.Repeat || lesson.Actions.Count == 0) return false;
        if (Scouter.IsActive() || ScouterOptions.EnableAutoPlay) return false;
        if (lesson.ClearedStageId.Exists(id => Tutorial.IsCleared(id) || Tutorial.IsMainStageCleared(id))) return false;
        var gimmick = GameDB.StageTable.Find(info.StageId)?.TutorialGimmick;
        return !Tutorial.IsGimmickCleared(gimmick) && !Tutorial.IsMainStageGimmickCleared(gimmick);
    }

    /// <summary>A copy with the templates applied; none when they can't be read.</summary>
    static StageTutorialInfo? LoadTutorial(StageTutorialInfo block)
    {
        if (StageTutorialPreset.Load() is not { } preset) return null;
        var lesson = block.Clone();
        foreach (var step in lesson.Actions)
            if (step.HasTemplate() && preset.FindTemplate(step.TemplateId) is { } template)
                step.ApplyTemplate(template);
        return lesson;
    }

    IEnumerator TimerChore()
    {
        // The input comes after the board. It must take no move before the first step: that could spoil the one to be shown.
        yield return WaitFor.Update();
        if (isWaitForStable) waitForStableBeginMsg.Dispatch();

        while (delayAfterAction > 0 || isHoldingBoosters || HasNextTutorial())
        {
            if (isPlaying) UpdateStep();
            else if (!IsHeld) yield return GoOn();
            yield return WaitFor.Update();
        }
    }

    void UpdateStep()
    {
        FollowBoard();
        timer += Time.Delta;
        if (!IsHeld && timer > CurrentStep!.WaitingTime) EndIf(TutorialClearCondition.Waiting);
    }

    /// <summary>What comes between two steps.</summary>
    IEnumerator GoOn()
    {
        if (delayAfterAction > 0)
        {
            yield return Pause(delayAfterAction, startAdvise: !HasNextTutorial());
            delayAfterAction = 0;
        }
        if (isHoldingBoosters && !HasNextTutorial(sceneIndex: 0) && !isWaitForStable)
        {
            isHoldingBoosters = false;
            new StageEnterDirect.DelayedDeployBoosters().Dispatch();
        }
        if (!IsNextStepDue()) yield break;
        if (CurrentStep!.DelayBefore > 0) yield return Pause(CurrentStep.DelayBefore, startAdvise: false);
        BeginTutorial();
    }

    bool IsNextStepDue() => !IsTutorialRunning && !IsHeld && stage.IsStable && StageInputModule.IsEnabled && HasNextTutorial(currentSceneIndex)
        && (CurrentStep!.StartCondition == TutorialStartCondition.None || isStartConditionCleared);

    /// <summary>A frame between two steps would flash, and let a click through.</summary>
    void BeginAtOnceIfDue()
    {
        if (delayAfterAction <= 0 && IsNextStepDue() && CurrentStep!.DelayBefore <= 0) BeginTutorial();
    }

    IEnumerator Pause(float seconds, bool startAdvise)
    {
        isTutorialDelay = true;
        new TutorialDelayBegin().Dispatch();
        yield return WaitFor.Seconds(seconds);
        isTutorialDelay = false;
        new TutorialDelayEnd { StartAdvise = startAdvise }.Dispatch();
    }

    void BeginTutorial()
    {
        var step = CurrentStep!;
        isPlaying = true;
        timer = 0;
        SoundModule.PlaySound(TUTORIAL_SOUND);
        new FocusingBegin
        {
            Cells = step.HighlightCells,
            HighlightActionCount = step.HighlightActionCount,
            HighlightObjectiveGroup = step.HighlightObjectiveGroup,
            HighlightEraserButton = step.HighlightEraserButton,
            HighlightScissorsButton = step.HighlightScissorsButton,
            HighlightHammerButton = step.HighlightHammerButton,
        }.Dispatch();
        var recommend = new RecommendBegin();
        foreach (var (cell, dir) in StageTutorialInfo.Resolve(step.Recommends, StageTutorialInfo.DIRECTIONS_WITH_CENTER)) recommend.Cells[cell] = dir;
        recommend.Dispatch();
        new RestrictControlBegin { ControlCells = step.ControlCells, ProhibitSwap = step.ProhibitSwap, ProhibitBurst = step.ProhibitBurst }.Dispatch();
        new FixAimTargetUpdated { Cells = step.AimTargetCells }.Dispatch();
        DrawPieces(step);
        if (step.Tool != ItemType.Unknown) new ItemTutorialBegin { Condition = step.Condition }.Dispatch();
    }

    void EndIf(TutorialClearCondition condition)
    {
        if (ShownStep?.Condition == condition) EndTutorial();
    }

    void EndTutorial()
    {
        var step = CurrentStep!;
        TakeStepAway();
        delayAfterAction = step.DelayAfter;
        isStartConditionCleared = false;
        currentIndex++;
        new RecommendEnd { StartAdvise = !HasNextTutorial() && step.DelayAfter <= 0 && !step.MovesBoard }.Dispatch();
        if (step.MovesBoard)
        {
            isWaitForStable = true;
            // A tool that found nothing to hit moves nothing, and no rest would follow.
            stage.WaitIdle();
            waitForStableBeginMsg.Dispatch();
        }
        BeginAtOnceIfDue();
    }

    void TakeStepAway()
    {
        isPlaying = false;
        new FocusingEnd().Dispatch();
        new DrawArrowEnd().Dispatch();
        new RestrictControlEnd().Dispatch();
        new ItemTutorialEnd().Dispatch();
        RemovePieces();
    }

    void AddTutorialCleared()
    {
        if (stageData.PlayInfo.StageId is not { Length: > 0 } id) return;
        Tutorial.AddCleared(id);
        Tutorial.AddGimmickCleared(GameDB.StageTable.Find(id)?.TutorialGimmick);
    }

    [Handler]
    void Handler(Stage.Stabled msg)
    {
        if (!isWaitForStable) return;
        isWaitForStable = false;
        new TutorialWaitForStableEnd().Dispatch();
        BeginAtOnceIfDue();
    }

    [Handler] void Handler(StageDirectorModule.StageEntered msg) => BeginAtOnceIfDue();
    [Handler] void Handler(Match.Complete msg) => EndIf(TutorialClearCondition.Match);
    [Handler] void Handler(Bomb.Spawned msg) => EndIf(TutorialClearCondition.Match);
    [Handler] void Handler(StageDirectorModule.SceneIndexChanged msg) => currentSceneIndex = msg.SceneIndex;
    [Handler] void Handler(Stage.ClearReserved msg) => isClearReserved = true;

    /// <summary>Whoever has read the words may click them away.</summary>
    [Handler("ScreenCanvas/ScreenPanel")]
    void Handler(InputAssistant.PointerUp msg)
    {
        if (ShownStep is not { } step || timer <= TutorialOptions.TouchTutorialWaitSeconds) return;
        if (step.Condition == TutorialClearCondition.Touch) EndTutorial();
        else RemoveBoxesAndImages();
    }

    [Handler]
    void Handler(Adviser.AdviseInfoUpdated msg)
    {
        if (CurrentStep?.StartCondition != TutorialStartCondition.PlayableColorObjectiveNotExist) return;
        var colors = EntitySystem.GetSnapshotList<ColorObjective>().ConvertAll(objective => objective.ObjectiveColor);
        isStartConditionCleared |= !adviser.GetMatchableCells().Any(cell => grid.GetTile(cell) is ColorTile tile && colors.Contains(tile.TileColor));
    }

    [Handler]
    void Handler(Stage.Finished msg)
    {
        if (tutorialInfo != null && (tutorialInfo.TurnOver || msg.IsCleared)) AddTutorialCleared();
    }

    /// <summary>Also comes for a play that the last move's cascade has won, after it had finished as lost.</summary>
    [Handler]
    void Handler(StageFinishDirect.StageClearProcessing msg)
    {
        if (tutorialInfo == null) return;
        AddTutorialCleared();
        if (isPlaying) TakeStepAway();
    }
}
