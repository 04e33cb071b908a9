using System.Collections;

namespace Varnok;

/// <summary>
/// Brings a play to its end: waits for what still falls or flies, runs the success or the fail sequence, and does what that comes
/// to: more moves, another try, or the way out.
/// </summary>
public class StageFinishDirect : ResettableEntity, IBombSpawnable
{
    [Injection] readonly Stage stage = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly StageDirectorModule directorModule = null!;
    [Managed] Chore? finishChore;
    StageFinishScenario? scenario;
    bool isFinishing;

    /// <summary>Read before the win sets their count back.</summary>
    int failuresBeforeClear;

    /// <summary>Ends the play, also when it has moves left.</summary>
    public class DirectFinishCall : MessageBase
    {
        /// <summary>No shuffle gave the board a move.</summary>
        public bool FailedByStuck;
    }

    /// <summary>The result stands.</summary>
    public class StageTotallyFinished : MessageBase
    {
        public string StageGroup = "";
        public int StageNumber;
        public FinishType FinishType;
    }

    /// <summary>A lost play goes on: its moves and bombs are there.</summary>
    public class StageContinued : MessageBase;

    /// <summary>A won play begins to celebrate.</summary>
    public class StageClearProcessing : MessageBase;

    /// <summary>The moves that a won play had left are spent; the panels may go.</summary>
    public class RemainTurnUseStepFinished : MessageBase;

    /// <summary>Continues taken in this play; each makes the next dearer.</summary>
    public int ContinueCount { get; private set; }

    public StageReporter Reporter => field ??= new(this);

    public override void Update() => scenario?.Update();

    /// <param name="force">To the title instead of the town.</param>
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
        ContinueCount = failuresBeforeClear = 0;
        isFinishing = false;
    }

    static bool IsCollecting()
    {
        foreach (var objective in EntitySystem.Enumerable<CollectableObjective>())
            if (objective.IsCollecting())
                return true;
        return false;
    }

    /// <summary>A play finishes once, whoever asks again.</summary>
    void BeginFinish(StageFailScenario.ScenarioType ifLost)
    {
        if (isFinishing) return;
        // Before the flow hears of the end: it would finish the play a second time.
        isFinishing = true;
        StageInputModule.IsEnabled = false;
        directorModule.VoiceMute = true;
        stage.ForceFinish();
        finishChore = Chore.Execute(DirectFinish, ifLost);
    }

    IEnumerator DirectFinish(StageFailScenario.ScenarioType ifLost)
    {
        // What still falls or flies may win the play, even one that was given up.
        while (!stage.IsStable || IsCollecting()) yield return WaitFor.Update();
        failuresBeforeClear = StagePlayStateModule.ContinuousStageFailCount;
        if (Scouter.IsActive() || directorModule.IsTrial) yield return Exitable.Action(FinishUnseen);
        else if (stage.Success) scenario = EntityPool<StageSuccessScenario>.SpawnSetup();
        else scenario = EntityPool<StageFailScenario>.SpawnSetup(ifLost);
    }

    /// <summary>Nobody looks: only the result is told.</summary>
    void FinishUnseen()
    {
        SoundModule.StopBGM(fadeTime: 0);
        Reporter.Announce(stage.Success ? FinishType.Success : FinishType.Fail);
        if (Scouter.IsActive()) GameSystem.FindModule<Scouter>()?.NextTest(stage.ActionCount, stage.Success);
    }

    /// <summary>Holds the flow of a finished play; only a continue lets it go on.</summary>
    IEnumerator FinishPlay(FlowControl.FlowControlRequest req)
    {
        if (!stage.IsFinished) yield break;
        BeginFinish(StageFailScenario.ScenarioType.Fail);
        req.Control = FlowControl.Control.Stop;
        if (stage.Success) yield break;
        yield return WaitFor.Message<StageContinued>();
        // Shuffle and scene change were passed over on the finished play.
        new FlowControl.DoFlowControlCall().Dispatch();
        req.Control = FlowControl.Control.Reset;
    }

    IEnumerator Continue(ContinueInfo info)
    {
        ContinueCount++;
        stage.IsPaused = false;
        yield return stage.AddActionCount(info.BonusAction);
        foreach (var bombType in info.GetBombs())
            if (BonusBombs.PickCell(grid) is { } cell)
                yield return BonusBombs.Deploy(stage, grid, cell, bombType);

        // A piece that made room for a bomb may have been the last one wanted.
        isFinishing = false;
        StageInputModule.IsEnabled = !stage.IsFinished;
        EntitySystem.Get<Adviser>()!.SetActive(active: true, startAdvise: true);
        new StageContinued().Dispatch();
    }

    void EndScenario()
    {
        var ended = scenario;
        scenario = null;
        ended?.Cleanup();
    }

    /// <summary>The town has a word for a hard-won stage, and for a run of losses that took the last life.</summary>
    void CheckAndReserveInteraction()
    {
        var failures = StagePlayStateModule.ContinuousStageFailCount;
        var isHardWon = stage.Success && failuresBeforeClear >= TownInteraction.LEVEL_CLEAR_HARD_PLAY_COUNT;
        var isOutOfLuck = !stage.Success && Heart.CurrentState.Count == 0
            && failures > 0 && failures % TownInteraction.LEVEL_CLEAR_FAIL_PLAY_COUNT == 0;
        TownInteraction.ReservedInteraction =
            isHardWon ? TownInteraction.LEVEL_CLEAR_HARD_INTERACTION : isOutOfLuck ? TownInteraction.LEVEL_CLEAR_FAIL_INTERACTION : null;
    }

    [RequestHandler(FlowControl.Step.StageFinish)]
    void Handler(FlowControl.FlowControlRequest req) => req.ReplyAfter(FinishPlay(req));

    [Handler]
    void Handler(DirectFinishCall msg) => BeginFinish(msg.FailedByStuck ? StageFailScenario.ScenarioType.Stuck : StageFailScenario.ScenarioType.Fail);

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
