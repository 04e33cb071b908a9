/*
 * Drives the celebration of a won stage as a state machine that Update advances together with the
 * result canvas. The win is saved on entering Prepare, then come the cheer, the basic reward, the
 * bonus bombs, the summary and the end. Some steps are timed routines that switch state
 * themselves, while others wait for a message from the canvas. goldValue collects the coins on the
 * way and is reported when the summary hides, or at cleanup if the player leaves sooner.
 */
using System.Collections;

namespace Varnok;

/// <summary>Celebrates a win: pays coins, turns leftover moves into bombs that pay more, and shows the result.</summary>
public partial class StageSuccessScenario : StageFinishScenario, IPoolableEntity, IBombSpawnable
{
    const string STAGE_CLEAR_SOUND = "LevelComplete_jingle", STAGE_CLEAR_APPLAUSE_SOUND = "ClearApplause";
    const string STAGE_CLEAR_END_SOUND = "Match3WinLevel_jingle";
    const float BANNER_SECONDS = 2, DOUBLING_SECONDS = 0.5f;

    readonly FSM<State> fsm = new();
    readonly StageResultCanvas resultCanvas = new();

    /// <summary>The coins that the player has earned with this win so far.</summary>
    int goldValue;
    /// <summary>
    /// Allows one doubling per win, however many adverts are reported as watched.
    /// </summary>
    bool isDoubled;

    public enum State { Prepare, BasicGoldReward, DeployBombs, UseBombs, DisplayResult, Ended }

    public class Completed : MessageBase;

    public State CurrentState => fsm.CurrentState;

    /// <summary>Whether the player can skip the bonus bombs; beginners can't.</summary>
    static bool IsSkippable => Level.IsReached(StageOptions.ResultSkippableLevel);

    public bool Setup()
    {
        BeginSetup();
        fsm.Setup(this, State.Prepare);
        return EndSetup();
    }

    public override void Update()
    {
        fsm.Update();
        // The canvas is set up partway through Prepare, so there is nothing to update before that.
        if (resultCanvas.IsInitialized) resultCanvas.Update();
    }

    protected override void OnCleanup()
    {
        // Must come before the total is reset below. If the summary has already reported the win,
        // this call does nothing; otherwise it pays the coins so far, and at least the basic
        // reward.
        FinishDirect.Reporter.ReportClear(goldValue);
        base.OnCleanup();
        fsm.Cleanup();
        resultCanvas.Cleanup();
        bombDeployChores.CancelAndClearAll();
        spawnedBombs.Clear();
        // The object is pooled, so anything left here would carry over into the next win.
        goldValue = bombMatchCount = usedBombCount = 0;
        isDoubled = false;
    }

    void AddGold(int gold)
    {
        goldValue += gold;
        resultCanvas.Set(goldValue);
    }

    [FSM(State.Prepare)]
    void BeginPrepare(BeginState evt)
    {
        // Saving before any animation means that leaving during the cheer can't lose the win.
        FinishDirect.Reporter.KeepWin();
        if (PlayInfo.Kind == StageKind.Main) Funnel.Send($"Stage_0{PlayInfo.StageNumber}_Complete");
    }

    [FSM(State.Prepare)]
    IEnumerator Cheer(Updating evt)
    {
        yield return WaitFor.GameSeconds(0.5f);
        SoundModule.StopBGM(fadeTime: 0);
        SoundModule.PlaySound(STAGE_CLEAR_SOUND);
        SoundModule.PlaySound(STAGE_CLEAR_APPLAUSE_SOUND);
        StagePartner.Show(PlayInfo, CharacterAnimation.AnimType.Success);
        Say("LevelClear", delay: 0);
        var banner = Own(ImageTemplateDialog.Show("UI/LevelClearDialog", BANNER_SECONDS, isInAnimation: false, DialogOptions.CancelWhenTouchOutside));
        TextExForLocalize.SetText(banner.Tr.FindChildByName<Text>("Num")!, $"{PlayInfo.GetStageLabel()} {PlayInfo.GetStageTitle()}");

        yield return WaitFor.Seconds(1.5f);
        // This routine doesn't switch state itself. The canvas is started here, and its
        // MoneyboxDisplaying message leads on to the basic reward.
        resultCanvas.Setup(PlayInfo.Kind == StageKind.Main);
        resultCanvas.NextStep();
    }

    [FSM(State.Prepare)] void OnMoneybox(StageResultCanvas.MoneyboxDisplaying msg) => fsm.SwitchTo(State.BasicGoldReward);
    [FSM(State.Prepare)] void EndPrepare(EndState evt) => new StageFinishDirect.StageClearProcessing().Dispatch();

    [FSM(State.DisplayResult)]
    void BeginResult(BeginState evt)
    {
        // Reached after the last bomb or by a skip, so the board may still be busy and is paused
        // first.
        Stage.IsPaused = true;
        // After a skipped bonus, the explosions that are still running would stop in the air.
        EntitySystem.Cleanup<Bomb>();
        SoundModule.StopBGM(fadeTime: 0);
        resultCanvas.NextStep();
        SoundModule.PlaySound(STAGE_CLEAR_END_SOUND);
    }

    [FSM(State.DisplayResult)]
    void OnAdvertWatched(AdModule.WatchFinished msg)
    {
        // Once the win is reported nothing can be added, so an advert that finishes later is
        // ignored.
        if (msg is not { AdKind: AdKind.DoubleBonusReward, Success: true } || isDoubled || FinishDirect.Reporter.IsReported) return;
        isDoubled = true;
        // Doubles everything earned, basic reward included: 50 coins and 14 from bombs become 128.
        goldValue *= 2;
        SoundModule.PlaySound("Match3BonusGoldAppear");
        resultCanvas.CountUp(goldValue, DOUBLING_SECONDS);
    }

    /// <summary>
    /// Makes the report final, which also closes the chance to double.
    /// </summary>
    [FSM(State.DisplayResult)] void OnSummaryHiding(StageResultCanvas.ResultSummaryHiding msg) => FinishDirect.Reporter.ReportClear(goldValue);
    [FSM(State.DisplayResult)] void OnResultEnded(StageResultCanvas.Ended msg) => fsm.SwitchTo(State.Ended);

    [FSM(State.Ended)]
    IEnumerator End(Updating evt)
    {
        // Without an expected introduction, the scenario completes with no further wait.
        if (NewBoosterDialog.ShowExpected() is { } introduction)
        {
            yield return WaitForClose(introduction);
            yield return WaitFor.Seconds(1);
        }
        SoundModule.StopSound(STAGE_CLEAR_END_SOUND);
        yield return Exitable.Dispatch(new Completed());
    }
}
