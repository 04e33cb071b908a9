using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Base class of tests of how a stage is started, with the player in the town of the whole game.</summary>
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

    /// <summary>The reports of started stages that the server has confirmed.</summary>
    protected List<StageStartedReqV3> Starts { get; } = [];

    /// <summary>How many times the player has left the runway's dialogs without starting a stage.</summary>
    protected int RunwayEndings { get; private set; }

    public void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Enters the town with an account that has just reached this stage and owns some boosters. Turns tutorials off.</summary>
    protected void Arrive(int stageNumber, int boosters = 0)
    {
        TutorialOptions.IsTutorialOn = false;
        Sync.FinishStage(new() { Kind = StageKind.Main, StageNumber = stageNumber - 1 }, isCleared: true, isGiveUp: false, objectiveProgress: 1,
            turnUsed: 0, turnLeft: 0, continueCount: 0, coinRewarded: 0, seasonCoinRewarded: 0, Heart.CurrentState);
        for (var slot = 0; slot < 3; slot++) SetBalance(SyncResources.BoosterIndexToType(slot), boosters);
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
        game.Until(TownPopupSequenceModule.IsSequenceEnd, "waiting for the town");
        // Waits for the menu, which is sliding in.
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

    /// <summary>Makes the game handle a reply as if a login had brought it.</summary>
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
