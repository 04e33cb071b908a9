using System.Collections;

namespace Varnok;

/// <summary>Runs the lesson of a stage, step by step. Other classes darken the screen, limit the input and show hints for it.</summary>
public partial class StageTutorial : ResettableEntity
{
    const string TUTORIAL_SOUND = "show_help";

    readonly TutorialWaitForStableBegin waitForStableBeginMsg = new();

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Adviser adviser = null!;
    [Injection] readonly Grid grid = null!;
    [PostInjection] readonly Stage stage = null!;
    [Managed] Chore? timerChore;

    /// <summary>The lesson; null for a stage without one.</summary>
    StageTutorialInfo? tutorialInfo;
    int currentIndex, currentSceneIndex;
    bool isPlaying, isWaitForStable, isTutorialDelay, isStartConditionCleared;

    /// <summary>Whether the boosters wait until the lesson's steps in the first scene are over.</summary>
    bool isHoldingBoosters;

    /// <summary>Seconds since the step began, and seconds to wait after the last step.</summary>
    float timer, delayAfterAction;

    /// <summary>True while the lesson keeps the player from moving freely.</summary>
    public bool IsTutorialRunning => isPlaying || isWaitForStable || isTutorialDelay;

    /// <summary>The step that is shown; null when there is none.</summary>
    public StageTutorialAction? ShownStep => isPlaying ? CurrentStep : null;

    /// <summary>The step that is shown, or else the next one; null after the last.</summary>
    StageTutorialAction? CurrentStep => tutorialInfo?.Actions.ElementAtOrDefault(currentIndex);

    /// <summary>True when the stage is over. The lesson waits then, because the player may continue the stage.</summary>
    bool IsHeld => stage.IsDecided;

    public bool HasNextTutorial() => CurrentStep != null;
    public bool HasNextTutorial(int sceneIndex) => CurrentStep?.WaitForScene <= sceneIndex;

    protected override bool OnSetup()
    {
        tutorialInfo = IsTutorialEnable() ? LoadTutorial(stageData.StageTutorialInfo) : null;
        canvas.SetActive(tutorialInfo != null);
        if (tutorialInfo == null) return true;
        isWaitForStable = true;
        isHoldingBoosters = HasNextTutorial(sceneIndex: 0);
        timerChore = Chore.Create(TimerChore);
        timerChore.WhenFailed(GiveUp);
        timerChore.Execute();
        return true;
    }

    protected override void OnCleanup()
    {
        RemovePieces();
        canvas.SetActive(false);
        tutorialInfo = null;
        currentIndex = currentSceneIndex = 0;
        delayAfterAction = 0;
        isPlaying = isWaitForStable = isTutorialDelay = isStartConditionCleared = isHoldingBoosters = false;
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

    /// <summary>Returns a copy of the lesson with its templates applied; null when the templates can't be read.</summary>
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
        // The input is registered after the board. It must not take a move before the first step, as that could spoil the step.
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

    /// <summary>Does what comes between two steps: the pauses, the boosters that have waited, and the start of the next step.</summary>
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

    /// <summary>Begins the next step without a frame in between, in which the screen would flash and take a touch.</summary>
    void BeginAtOnceIfDue()
    {
        if (delayAfterAction <= 0 && IsNextStepDue() && CurrentStep!.DelayBefore <= 0) BeginTutorial();
    }

    IEnumerator Pause(float seconds, bool startAdvise)
    {
        isTutorialDelay = true;
        new TutorialDelayBegin().Dispatch();
        yield return AtEnd.GoOn(() =>
        {
            isTutorialDelay = false;
            new TutorialDelayEnd { StartAdvise = startAdvise }.Dispatch();
        });
        yield return WaitFor.Seconds(seconds);
    }

    /// <summary>Leaves out the rest of a lesson that has failed: its steps build on each other. Boosters that wait for it still come.</summary>
    void GiveUp()
    {
        if (isPlaying) TakeStepAway();
        currentIndex = tutorialInfo!.Actions.Count;
        new RecommendEnd { StartAdvise = stage.IsStable }.Dispatch();
        timerChore!.Execute();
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
            // A tool that hits nothing doesn't move the board, so without this call no message would follow that the board rests.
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

    /// <summary>Ends a step that waits for a touch, and hides the texts of others, once the player has had time to read.</summary>
    [Handler("ScreenCanvas/ScreenPanel")]
    void Handler(InputAssistant.PointerUp msg)
    {
        if (msg.Data.IsCanceled || ShownStep is not { } step || timer <= TutorialOptions.TouchTutorialWaitSeconds) return;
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

    /// <summary>Ends the lesson of a won stage. Falling pieces can still win a stage that has been counted as lost.</summary>
    [Handler]
    void Handler(StageFinishDirect.StageClearProcessing msg)
    {
        if (tutorialInfo == null) return;
        AddTutorialCleared();
        if (isPlaying) TakeStepAway();
    }
}
