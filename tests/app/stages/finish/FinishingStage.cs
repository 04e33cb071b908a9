/*
 * Boots the whole game for each test and offers the steps that tests of a stage's end share. Enter
 * must come first, as it prepares the account and waits for the player's turn; after that Win,
 * RunOutOfMoves or LeaveAtOnce end the play. The Until methods and Await run the game until a
 * state is reached. Meanwhile a ReportWatcher fills Reports and Results with the server's replies.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Base class of tests of how a stage ends, with the player in a main stage of the whole game.</summary>
public abstract class FinishingStage : IDisposable
{
    private protected readonly RunningGame game = new();

    /// <summary>
    /// Runs before the constructor of a derived class, which may therefore call Enter. The watcher
    /// needs the dispatcher of the started game, so StartUp comes first.
    /// </summary>
    protected FinishingStage()
    {
        game.StartUp();
        TutorialOptions.IsTutorialOn = false;
        GameSystem.Dispatcher.RegisterMethods(new ReportWatcher(this));
    }

    /// <summary>
    /// Looked up at each use, because a new try brings another stage. Outside a stage it is null in
    /// spite of its type.
    /// </summary>
    protected static Stage Stage => EntitySystem.Get<Stage>()!;
    protected static StageSuccessScenario.State? SuccessState => EntitySystem.Get<StageSuccessScenario>()?.CurrentState;
    protected static SyncReportModule Sync => GameSystem.FindModule<SyncReportModule>()!;

    /// <summary>What the server has confirmed about stages, in words; <see cref="Results"/> has all details.</summary>
    protected List<string> Reports { get; } = [];
    /// <summary>
    /// Holds no entry for a start, so its indexes differ from those of Reports.
    /// </summary>
    protected List<StagePlayResultReqV3> Results { get; } = [];

    public void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Enters a main stage with an account that has just reached it, or another stage.</summary>
    protected void Enter(int number, string? stage = null)
    {
        // Reports the stage before as won: for 12 that is stage 11. An account that is already far
        // enough stays as it is.
        if (number > SyncResources.StageNumber)
        {
            Sync.FinishStage(new() { Kind = StageKind.Main, StageNumber = number - 1 }, isCleared: true, isGiveUp: false, objectiveProgress: 1,
                turnUsed: 0, turnLeft: 0, continueCount: 0, coinRewarded: 0, seasonCoinRewarded: 0, Heart.CurrentState);
            // The reply has to arrive before the lists are cleared, or this made-up win would
            // count among the test's reports.
            game.Until(() => Sync.IsJournalEmpty, "preparing the account");
            Reports.Clear();
            Results.Clear();
        }
        new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateWithId(stage ?? $"Main_{number:000}") }.Dispatch();
        UntilPlayerMayMove();
    }

    /// <summary>
    /// The pattern also fails for a null stage, so this can wait through loading.
    /// </summary>
    protected void UntilPlayerMayMove() => game.Until(
        () => RunningGame.IsAt(AppStateModule.State.Stage) && StageInputModule.IsEnabled && Stage is { IsStable: true, IsFinished: false },
        "waiting for the player's turn");

    /// <summary>
    /// Uses at least one move and, where possible, keeps at least one, so that the play does not
    /// run out first. With 20 moves left, Win() uses 19 and Win(5) uses 15.
    /// </summary>
    protected static void Win(int movesLeft = 0)
    {
        Stage.ConsumeActionCount(Math.Max(1, Stage.RemainActionCount - Math.Max(movesLeft, 1)));
        new Stage.DevForceFinish { Success = true }.Dispatch();
    }

    protected static void RunOutOfMoves() => Stage.ConsumeActionCount(Stage.RemainActionCount);

    /// <summary>
    /// Waits until the dialog has fully opened, since one still opening may not take an answer.
    /// </summary>
    protected T Await<T>() where T : Dialog
    {
        game.Until(() => Dialog.CurrentDialog is T { IsOpened: true }, $"waiting for {typeof(T).Name}");
        return (T)Dialog.CurrentDialog!;
    }

    protected void UntilSummary() =>
        game.Until(() => EntitySystem.Get<StageResultCanvas>()?.CurrentState == StageResultCanvas.State.ResultSummary, "waiting for the summary");

    /// <summary>
    /// The empty journal means that the server has answered, so Reports and Results can be checked
    /// afterwards.
    /// </summary>
    protected void UntilTown() =>
        game.Until(() => RunningGame.IsAt(AppStateModule.State.Town) && Sync.IsJournalEmpty, "on the way to the town");

    protected void LeaveAtOnce()
    {
        new AppStateModule.ExitCall().Dispatch();
        UntilTown();
    }

    sealed class ReportWatcher(FinishingStage test)
    {
        [ReplyHandler] void Handler(StageStartedReqV3 reply) => test.Reports.Add("started");

        [ReplyHandler]
        void Handler(StagePlayResultReqV3 reply)
        {
            // A cleared stage counts as won even if it is also marked as given up.
            test.Reports.Add(reply.IsCleared ? "won" : reply.IsGiveUp ? "given up" : "lost");
            test.Results.Add(reply);
        }
    }
}
