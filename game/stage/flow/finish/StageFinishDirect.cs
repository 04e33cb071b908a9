using System.Collections;

namespace Varnok;

/// <summary>Ends a stage: waits until the board rests, shows what follows a win or loss, and then continues, restarts or leaves.</summary>
public class StageFinishDirect : ResettableEntity, IBombSpawnable
{
    [Injection] readonly Stage stage = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageDirectorModule directorModule = null!;
    [Managed] Chore? finishChore;
    StageFinishScenario? scenario;
    bool isFinishing;

    /// <summary>Asks to end the stage, even when moves are left.</summary>
    public class DirectFinishCall : MessageBase
    {
        /// <summary>Whether the stage ends because no shuffle has led to a possible move.</summary>
        public bool FailedByStuck;
    }

    /// <summary>Sent when the result of the stage is final.</summary>
    public class StageTotallyFinished : MessageBase
    {
        public string StageGroup = "";
        public int StageNumber;
        public FinishType FinishType;
    }

    /// <summary>Sent when a lost stage continues, after its new moves and bombs have been added.</summary>
    public class StageContinued : MessageBase;

    /// <summary>Sent when the celebration of a win begins.</summary>
    public class StageClearProcessing : MessageBase;

    /// <summary>Sent when the leftover moves of a won stage have been turned into bombs, so that panels can be hidden.</summary>
    public class RemainTurnUseStepFinished : MessageBase;

    /// <summary>How often the player has continued this stage; each time costs more.</summary>
    public int ContinueCount { get; private set; }

    public StageReporter Reporter => field ??= new(this);

    public override void Update() => scenario?.Update();

    /// <param name="force">Whether to go to the title instead of the town.</param>
    public void CallExit(bool force)
    {
        CheckAndReserveInteraction();
        new AppStateModule.ExitCall { ForceToReturnTitle = force }.Dispatch();
    }

    protected override bool OnSetup() => Reporter.Setup();

    protected override void OnCleanup()
    {
        EndScenario();
        Reporter.Cleanup();
        ContinueCount = 0;
        isFinishing = false;
    }

    static bool IsCollecting()
    {
        foreach (var objective in EntitySystem.Enumerable<CollectableObjective>())
            if (objective.IsCollecting())
                return true;
        return false;
    }

    /// <summary>Ends the stage; does nothing when it is already ending.</summary>
    void BeginFinish(StageFailScenario.ScenarioType ifLost)
    {
        if (isFinishing) return;
        // Set first, as ending the stage makes the flow call this method again.
        isFinishing = true;
        directorModule.VoiceMute = true;
        stage.ForceFinish();
        finishChore = Chore.Execute(DirectFinish, ifLost);
    }

    IEnumerator DirectFinish(StageFailScenario.ScenarioType ifLost)
    {
        // Pieces that still fall or fly may win the stage, even after the player has given up.
        while (!stage.IsStable || IsCollecting()) yield return WaitFor.Update();
        if (Scouter.IsActive() || directorModule.IsTrial) yield return Exitable.Action(FinishUnseen);
        else if (stage.Success) scenario = EntityPool<StageSuccessScenario>.SpawnSetup();
        else scenario = EntityPool<StageFailScenario>.SpawnSetup(ifLost);
    }

    /// <summary>Announces the result without showing anything, for tests.</summary>
    void FinishUnseen()
    {
        SoundModule.StopBGM(fadeTime: 0);
        Reporter.Announce(stage.Success ? FinishType.Success : FinishType.Fail);
        if (Scouter.IsActive()) GameSystem.FindModule<Scouter>()?.NextTest(stage.ActionCount, stage.Success);
    }

    /// <summary>Ends a finished stage and holds the other steps until the player continues.</summary>
    IEnumerator FinishPlay(FlowControl.FlowControlRequest req)
    {
        if (!stage.IsFinished) yield break;
        BeginFinish(StageFailScenario.ScenarioType.Fail);
        req.Control = stage.Success ? FlowControl.Control.Stop : FlowControl.Control.Reset;
        if (stage.Success) yield break;
        // While the stage was finished, shuffling and changing the scene were skipped, so these steps run again.
        yield return AtEnd.GoOn(() => new FlowControl.DoFlowControlCall().Dispatch());
        yield return WaitFor.Message<StageContinued>();
    }

    IEnumerator Continue(ContinueInfo info)
    {
        ContinueCount++;
        stage.IsPaused = false;
        yield return stage.AddActionCount(info.BonusAction);
        foreach (var bombType in info.GetBombs())
            if (BonusBombs.PickCell(grid) is { } cell)
                yield return BonusBombs.Deploy(stage, grid, cell, bombType);

        // The stage may be over again, because a piece that was replaced by a bomb may have completed the goal.
        isFinishing = false;
        StageInputModule.IsEnabled = true;
        EntitySystem.Get<Adviser>()!.SetActive(active: true, startAdvise: true);
        new StageContinued().Dispatch();
    }

    void EndScenario()
    {
        var ended = scenario;
        scenario = null;
        ended?.Cleanup();
    }

    /// <summary>Chooses what happens next in the town, after a hard win or after a run of losses that took the last life.</summary>
    void CheckAndReserveInteraction()
    {
        var failures = StagePlayStateModule.ContinuousStageFailCount;
        var isHardWon = stage.Success && Reporter.FailuresBefore >= TownInteraction.LEVEL_CLEAR_HARD_PLAY_COUNT;
        var isOutOfLuck = !stage.Success && !Heart.CanUse(1)
            && failures > 0 && failures % TownInteraction.LEVEL_CLEAR_FAIL_PLAY_COUNT == 0;
        TownInteraction.ReservedInteraction =
            isHardWon ? TownInteraction.LEVEL_CLEAR_HARD_INTERACTION : isOutOfLuck ? TownInteraction.LEVEL_CLEAR_FAIL_INTERACTION : null;
    }

    [RequestHandler(FlowControl.Step.StageFinish)]
    void Handler(FlowControl.FlowControlRequest req) => req.ReplyAfter(FinishPlay(req));

    [Handler]
    void Handler(DirectFinishCall msg) => BeginFinish(msg.FailedByStuck ? StageFailScenario.ScenarioType.Stuck : StageFailScenario.ScenarioType.Fail);

    [Handler] void Handler(Stage.Won msg) => Reporter.KeepWin();
    [Handler] void Handler(StageMenuCanvasController.GiveUpStage msg) => BeginFinish(StageFailScenario.ScenarioType.GiveUp);

    [Handler]
    void Handler(StageFailScenario.Continued msg)
    {
        EndScenario();
        finishChore = Chore.Execute(Continue, msg.Info);
    }

    [Handler]
    void Handler(StageFailScenario.Retried msg)
    {
        EndScenario();
        new AppStateModule.StartStageCall { PlayInfo = msg.PlayInfo, SkipPrepareDialog = true }.Dispatch();
    }

    [Handler] void Handler(StageSuccessScenario.Completed msg) => CallExit(force: false);
    [Handler] void Handler(StageFailScenario.Completed msg) => CallExit(force: false);
}
