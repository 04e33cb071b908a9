using System.Collections;

namespace Varnok;

/// <summary>
/// What follows a stage that isn't won: an offer of more moves, the report of the loss, and an offer to try again. Ends with
/// <see cref="Continued"/>, <see cref="Retried"/> or <see cref="Completed"/>.
/// </summary>
public class StageFailScenario : StageFinishScenario, IPoolableEntity<StageFailScenario.ScenarioType>
{
    const string STAGE_FAILED_SOUND = "StageFailed_Jingle", BUY5_TURN_SOUND = "BuyMoves", STAGE_FAILED_END_SOUND = "Match3Lose_Jingle";
    const int LOSSES_PER_RECOMMENDATION = 4, MOST_SHOP_VISITS = 9;

    readonly FSM<State> fsm = new();

    [Injection] readonly StageDirectorModule directorModule = null!;
    [Injection] readonly StagePlayDirect stagePlayDirect = null!;

    /// <summary>The slot of the recommended booster; null if the player hasn't taken it.</summary>
    int? chosenSlot;

    public enum ScenarioType { Fail, GiveUp, Stuck }

    public enum State { Fail, GiveUp, CheckContinue, CheckRetry, Ended }

    /// <summary>Sent when the player has paid to continue the stage.</summary>
    public class Continued : MessageBase
    {
        public ContinueInfo Info = null!;
    }

    public class Retried : MessageBase
    {
        /// <summary>The same stage, with the boosters that the player has chosen for the next try.</summary>
        public StagePlayInfo PlayInfo = null!;
    }

    /// <summary>Sent when the player leaves the stage.</summary>
    public class Completed : MessageBase;

    public ScenarioType Type { get; private set; }

    /// <summary>Returns how many of the booster slots may be recommended after so many losses in a row; mostly 0.</summary>
    public static int CountRecommendable(StagePlayInfo play, int lossesToday) =>
        lossesToday < 1 || lossesToday % LOSSES_PER_RECOMMENDATION != 0 ? 0
        : play.Kind != StageKind.Main ? 3
        : play.StageNumber switch { < 14 => 0, < 20 => 1, < 23 => 2, _ => 3 };

    public bool Setup(ScenarioType scenarioType)
    {
        BeginSetup();
        Type = scenarioType;
        chosenSlot = null;
        fsm.Setup(this, scenarioType == ScenarioType.GiveUp ? State.GiveUp : State.Fail);
        return EndSetup();
    }

    public override void Update() => fsm.Update();

    protected override void OnCleanup()
    {
        fsm.Cleanup();
        base.OnCleanup();
    }

    static void SayEither(string voice, string other) => Say(EngineRandom.ForLooks.Value < 0.5f ? voice : other, delay: 0.5f);

    [FSM(State.Fail)]
    IEnumerator Regret(Updating evt)
    {
        yield return WaitFor.GameSeconds(1);
        SoundModule.StopBGM(fadeTime: 0);
        SoundModule.PlaySound(STAGE_FAILED_SOUND);
        SayEither("DontGiveUp", "ImSorry");
        Stage.IsPaused = true;
        // More moves don't help when the board has no possible move.
        if (Type == ScenarioType.Stuck) yield return Exit.SwitchTo(fsm, State.CheckRetry);
        StagePartner.Show(PlayInfo, CharacterAnimation.AnimType.Suspicion, CharacterAnimation.AnimType.Standing);
        yield return Exit.SwitchTo(fsm, State.CheckContinue);
    }

    [FSM(State.GiveUp)]
    void GiveUp(Updating evt)
    {
        SoundModule.StopBGM(fadeTime: 0);
        fsm.SwitchTo(State.CheckRetry);
    }

    /// <summary>Offers more moves until the player has paid for them or declined.</summary>
    [FSM(State.CheckContinue)]
    IEnumerator OfferContinue(Updating evt)
    {
        var offer = ContinueInfo.After(FinishDirect.ContinueCount);
        while (true)
        {
            var dialog = StageContinueDialog.Show(offer, ObjectiveSummary.OfPlay(), PlayInfo, adAvailable: FinishDirect.ContinueCount == 0);
            yield return WaitForClose(dialog);
            if (!dialog.IsConfirmed) yield return Exit.SwitchTo(fsm, State.CheckRetry);
            if (dialog.IsAdWatched) yield return Exit.AndContinue(GoOn(ContinueInfo.ForAdvert));
            if (SyncResources.Coin < offer.Cost && SyncReportModule.CountPrepaid(offer.Kind) == 0)
            {
                yield return PurchaseHelper.OfferCoins();
                continue;
            }
            var purchase = PurchaseHelper.WaitForPurchaseReturn(offer.Kind, () => SyncReportModule.TakePrepaid(offer.Kind));
            yield return purchase;
            if (purchase.Value) yield return Exit.AndContinue(GoOn(offer));
        }
    }

    IEnumerator GoOn(ContinueInfo info)
    {
        SoundModule.PlaySound(BUY5_TURN_SOUND);
        directorModule.VoiceMute = false;
        new UICharacterEffect.Hide().Dispatch();
        yield return WaitFor.GameSeconds(0.5f);
        SoundModule.PlayBGM(stagePlayDirect.IsPlayIntenseBGM ? StagePlayDirect.INTENSE_BGM : PlayInfo.GetStageBGMName());
        yield return Exitable.Dispatch(new Continued { Info = info });
    }

    [FSM(State.CheckRetry)]
    void Concede(BeginState evt) => FinishDirect.Reporter.ReportLoss(Type == ScenarioType.GiveUp ? FinishType.Giveup : FinishType.Fail);

    [FSM(State.CheckRetry)]
    IEnumerator OfferRetry(Updating evt)
    {
        if (!Heart.CanUse(1) || !PlayInfo.IsRetriableStage())
        {
            Heart.BuyAtTown = !PlayInfo.IsNonstopStage();
            BatteryPack.BuyAtTown = PlayInfo.IsNonstopStage() && !BatteryPack.CanUse(1);
            yield return Exit.SwitchTo(fsm, State.Ended);
        }
        StagePartner.Animate(CharacterAnimation.AnimType.Sad, CharacterAnimation.AnimType.Standing);
        var slots = Type == ScenarioType.Stuck ? 0 : CountRecommendable(PlayInfo, StagePlayStateModule.ContinuousStageFailCountTodayWithoutGiveUp);
        if (slots > 0) yield return RecommendBooster(slots);

        new UICharacterEffect.Hide { Instant = true }.Dispatch();
        SoundModule.PlaySound(STAGE_FAILED_END_SOUND);
        SayEither("TryAgain", "Sigh");
        var goals = ObjectiveSummary.OfPlay();
        var dialog = StagePrepareDialog.Show(PlayInfo.GetStageTitle(), isRetry: true, goals.First.Info, goals.Second.Info,
            useBooster1: chosenSlot == 0, useBooster2: chosenSlot == 1, useBooster3: chosenSlot == 2, PlayInfo,
            DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside | DialogOptions.Stackable);
        yield return WaitForClose(dialog);
        if (!dialog.IsConfirmed) yield return Exit.SwitchTo(fsm, State.Ended);
        var nextTry = StagePlayInfo.CreateWithOther(PlayInfo, withExtra: false);
        dialog.CopyBoostersTo(nextTry);
        yield return Exitable.Dispatch(new Retried { PlayInfo = nextTry });
    }

    /// <summary>Recommends one of the first boosters, preferably one that the player owns. One that is free now comes along anyway.</summary>
    IEnumerator RecommendBooster(int slots)
    {
        List<int> useful = [.. Enumerable.Range(0, slots).Where(slot => !IsFree(slot))];
        if (useful.Count == 0) yield break;
        var owned = useful.FindAll(slot => SyncResources.BoosterIndexToCount(slot) > 0);
        var recommended = RandomEx.Range(owned.Count > 0 ? owned : useful);
        for (var shopVisits = 0; ; shopVisits++)
        {
            var dialog = BoosterRecommendDialog.Show(recommended, DialogOptions.AutoCloseChildDialog);
            yield return WaitForClose(dialog);
            if (dialog.IsConfirmed) chosenSlot = recommended;
            if (!dialog.WantsCoinShop || shopVisits == MOST_SHOP_VISITS) yield break;
            yield return WaitFor.Update();
            yield return PurchaseHelper.OfferCoins();
        }

        static bool IsFree(int slot) => InfiniteBooster.IsInfiniteTime(InfiniteBooster.TranslateInfiniteItem(slot));
    }

    [FSM(State.Ended)]
    IEnumerator End(Updating evt)
    {
        yield return Exitable.Dispatch(new Completed());
    }
}
