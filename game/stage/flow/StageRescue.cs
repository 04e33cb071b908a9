namespace Varnok;

/// <summary>
/// Leads the player back to the town when a stage stands still after a routine has failed: a piece may never land then, or a celebration
/// never end. Leaving pays a win, and a play that had not ended costs no life and no battery pack.
/// </summary>
public class StageRescue : Module
{
    /// <summary>After so long the steps that follow a move are run once more, which may be all that is missing.</summary>
    const float SECONDS_TO_ASK_AGAIN = 5;

    /// <summary>After so long the stage is left. No cascade and no pause of a celebration takes that long.</summary>
    const float SECONDS_TO_LEAVE = 20;

    const float LONGEST_FRAME = 0.1f;

    [Injection] readonly DialogModule dialogModule = null!;

    bool isNeeded, hasAskedAgain;
    float secondsOfStandstill;

    /// <summary>As of the last frame. A change shows that the stage still moves.</summary>
    (int Pieces, int Coins, StageResultCanvas.State Result) progress;

    static Stage? Stage => EntitySystem.Get<Stage>();
    static StageResultCanvas? Result => EntitySystem.Get<StageResultCanvas>();

    bool IsPlayersTurn => Result is { IsWaitingForClick: true }
        || GameSystem.FindDomain<StageDomain>() is { StageTutorial.ShownStep: not null }
        || Stage is { IsStable: true, IsFinished: false } && StageInputModule.IsEnabled;

    public override void OnRegistered() => GameSystem.ChoreScheduler.Failed += Watch;
    public override void OnUnregistering() => GameSystem.ChoreScheduler.Failed -= Watch;

    public override void Update()
    {
        // Time stands still behind a dialog. It doesn't begin anew, as the player may open one again and again meanwhile.
        if (!isNeeded || Stage == null || dialogModule.GetDialogCount() > 0 || GameSystem.FindModule<AppStateModule>() is not { IsTravelling: false }) return;
        var present = (Stage.DeployedTileCount, Result?.Coins ?? 0, Result?.CurrentState ?? default);
        if (IsPlayersTurn || present != progress) Reset();
        progress = present;
        // While the window sleeps, nothing could have moved.
        secondsOfStandstill += Math.Min(Time.UnscaledDelta, LONGEST_FRAME);
        if (secondsOfStandstill > SECONDS_TO_LEAVE) Leave();
        else if (secondsOfStandstill > SECONDS_TO_ASK_AGAIN && !hasAskedAgain)
        {
            hasAskedAgain = true;
            new FlowControl.DoFlowControlCall().Dispatch();
        }
    }

    void Reset()
    {
        secondsOfStandstill = 0;
        hasAskedAgain = false;
    }

    void Leave()
    {
        isNeeded = false;
        EngineConsole.Info("Rescue: Stage");
        if (!Stage!.IsFinished)
        {
            Heart.CheckAndUseReserved(cancel: true);
            BatteryPack.CheckAndUseReserved(cancel: true);
        }
        new AppStateModule.ExitCall().Dispatch();
    }

    void Watch()
    {
        isNeeded = true;
        Reset();
    }
}
