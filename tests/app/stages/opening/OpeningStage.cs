using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>The whole game with the player in a quiet town, for tests of the way into a stage.</summary>
public abstract class OpeningStage : IDisposable
{
    protected const string START = "StagePrepareDialog/OkButton";

    private protected readonly RunningGame game = new();

    protected OpeningStage()
    {
        game.StartUp();
        GameSystem.Dispatcher.RegisterMethods(new Listener(this));
    }

    protected static Stage Stage => EntitySystem.Get<Stage>()!;
    protected static SyncReportModule Sync => GameSystem.FindModule<SyncReportModule>()!;

    /// <summary>The starts that the server has confirmed.</summary>
    protected List<StageStartedReqV3> Starts { get; } = [];

    /// <summary>How often the way onto the runway has ended without a stage.</summary>
    protected int RunwayEndings { get; private set; }

    public void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>With an account that has come just that far, and owns so many of each booster. Tutorials are off.</summary>
    protected void Arrive(int stageNumber, int boosters = 0)
    {
        TutorialOptions.IsTutorialOn = false;
        Sync.FinishStage(new() { Kind = StageKind.Main, StageNumber = stageNumber - 1 }, isCleared: true, isGiveUp: false, objectiveProgress: 1,
            turnUsed: 0, turnLeft: 0, continueCount: 0, coinRewarded: 0, seasonCoinRewarded: 0, Heart.CurrentState);
        for (var slot = 0; slot < 3; slot++) SetBalance(SyncResources.BoosterIndexToType(slot), boosters);
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.Until(TownPopupSequenceModule.IsSequenceEnd, "waiting for the town");
        // Its menu slides in.
        game.Frames(30);
    }

    protected void SetBalance(ServerItemType type, int count)
    {
        var missing = count - SyncResources.GetCount(type);
        if (missing > 0) Sync.GainStoryReward("Test", [ServerItem.NewStackable(type, missing)]);
        if (missing < 0) Sync.UseItem([ServerItem.NewStackable(type, -missing)]);
        game.Until(() => Sync.IsJournalEmpty, "preparing the account");
    }

    protected StagePrepareDialog Prepare()
    {
        new PlayStageMenu.PlayCurrentStageCall().Dispatch();
        return Await<StagePrepareDialog>();
    }

    protected T Await<T>() where T : Dialog
    {
        game.Until(() => Dialog.CurrentDialog is T { IsOpened: true, IsInteractable: true }, $"waiting for {typeof(T).Name}");
        return (T)Dialog.CurrentDialog!;
    }

    protected void UntilPlayerMayMove() => game.Until(
        () => RunningGame.IsAt(AppStateModule.State.Stage) && StageInputModule.IsEnabled && Stage is { IsStable: true, IsPaused: false },
        "waiting for the player's turn");

    /// <summary>As a login would bring it.</summary>
    protected static void HearFromServer(SyncReqV3 reply)
    {
        reply.Success = true;
        reply.RepeatStageGroup ??= StageProgressModule.DEFAULT_REPEAT_GROUP;
        reply.Reply();
    }

    sealed class Listener(OpeningStage test)
    {
        [ReplyHandler] void Handler(StageStartedReqV3 reply) => test.Starts.Add(reply);
        [Handler] void Handler(PlayRepeatStageMenu.RunwayLevelPopupFinished msg) => test.RunwayEndings++;
    }
}
