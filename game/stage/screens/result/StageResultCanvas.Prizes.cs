/*
 * Plays the end of the win screen, where each kind of prize goes to the status bar in turn and the
 * piggy bank and the tailor event may then show their progress. ShowStar and ShowCounters prepare
 * this while the result appears: they place the star with its light and hold the counters at their
 * old numbers. When the player goes on, HideResultSummary runs the steps in a fixed order, and the
 * counters go up as the prizes arrive. CleanupPrizes belongs to the cleanup of the screen and lets
 * go of what is still held.
 */
using System.Collections;

namespace Varnok;

// The part of the result where prizes fly to the status bar, and where events show their progress.
public partial class StageResultCanvas
{
    const string STATUS_CANVAS = "UIRoot/PlayerStatusCanvas";
    const float COIN_FLYING_TIME = 0.3f, COIN_EVENT_RUNNING_TIME = 1.5f, SECONDS_BETWEEN_COINS = 0.03f;
    const float STAR_FLYING_TIME = 0.7f, LANDED_STAR_SCALE = 0.17f;

    [TemplatePool(TEMPLATE, ChildPath = "Star")] readonly RectTransform starTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Star/BigStar")] readonly CanvasGroup bigStar = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Star/MiniStar")] readonly CanvasGroup miniStar = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Moneybox/Gold/Icon")] readonly RectTransform goldIcon = null!;
    [Injection] readonly PlayerStatus playerStatus = null!;
    [Injection] readonly HeartStatus heartStatus = null!;
    [Injection] readonly StarStatus starStatus = null!;
    [Injection] readonly CoinStatus coinStatus = null!;
    [Injection] readonly EventTicketStatus eventTicketStatus = null!;
    [Injection] readonly SeasonCoinStatus seasonCoinStatus = null!;
    [Injection] readonly PiggyBankModule piggyBankModule = null!;
    [Injection] readonly TailorClassEventModule tailorClassEventModule = null!;
    [Managed] readonly List<SceneNode> flyingCoins = [];
    FXPlayer? starLight;
    Dialog? piggyBankDialog;
    TailoringClassProgress? tailorEventScript;

    // What the player had before this win.
    int lastStageNumber, lastCoinCount, lastEventTicketCount, lastSeasonCoinCount;

    /// <summary>Shows the star, or the emblem of runway or studio, with light behind it.</summary>
    void ShowStar()
    {
        // The objects may still carry what an earlier flight did to them: FlyStar ends with the
        // star at the status bar, shrunk to 0.17, the small picture at scale 2 and both pictures
        // at alpha 0.
        starTr.Position = emblemTr.Position;
        starTr.LocalRotation = Quaternion.Identity;
        starTr.LocalScale = miniStar.Transform.LocalScale = Vector3.One;
        bigStar.Alpha = 1;
        miniStar.Alpha = 0;
        starTr.SetActive(RewardStar);
        SoundModule.PlaySound("Match3WinStarWave");
        StageEffectCanvasController.Play("FX/Template/Fx_result_star_first", starTr.Position, seconds: 5);
        starLight = StageEffectCanvasController.Spawn("FX/Template/Fx_result_star_light", starTr.Position);
        starLight.Run();
    }

    /// <summary>
    /// Holds the counters at the old numbers, so that they can rise when the prizes land. The
    /// fields must be filled before SetTrackMode, which passes them on.
    /// </summary>
    void ShowCounters()
    {
        lastStageNumber = SyncResources.StageNumber;
        lastCoinCount = SyncResources.Coin;
        lastEventTicketCount = finishDirect.Reporter.BeforeGift.Tickets;
        lastSeasonCoinCount = SyncResources.SeasonCoin;
        SetTrackMode(isTrackMode: false);
        var usual = stageData.PlayInfo.IsNonstopStage() ? StatusType.NonstopEventDefault : StatusType.Default;
        // Tickets and season coins only get a counter when some were won: with 2 tickets and no
        // season coins, the usual counters and the one for tickets are forced.
        ForceCounters(usual | (ticketValue > 0 ? StatusType.EventTicket : 0) | (seasonCoinValue > 0 ? StatusType.SeasonCoin : 0));
    }

    void SetTrackMode(bool isTrackMode)
    {
        starStatus.SetTrackMode(isTrackMode, SyncResources.Star);
        coinStatus.SetTrackMode(isTrackMode, lastCoinCount);
        eventTicketStatus.SetTrackMode(isTrackMode, lastEventTicketCount);
        seasonCoinStatus.SetTrackMode(isTrackMode, lastSeasonCoinCount);
        // The lives are held at their old number only if the tailor event gave a reward; without
        // one, the argument is true even when the other counters are held.
        heartStatus.SetTrackMode(isTrackMode || !tailorClassEventModule.IsRewarded(), finishDirect.Reporter.BeforeGift.Lives);
    }

    void ForceCounters(StatusType shown) => new PlayerStatus.SetVisibleCall { Tag = GetType().FullName!, ForcedVisibleStatus = shown }.Dispatch();

    /// <summary>
    /// Runs from OnCleanup in whatever state the screen is, so the light, the dialog and the widget
    /// may each be missing here.
    /// </summary>
    void CleanupPrizes()
    {
        SetTrackMode(isTrackMode: true);
        ForceCounters(StatusType.None);
        PutOutStarLight();
        if (piggyBankDialog is { IsInitialized: true }) piggyBankDialog.Close();
        piggyBankDialog = null;
        if (!tailorEventScript) return;
        tailorEventScript.Clear();
        TemplatePool.Despawn(tailorEventScript);
        tailorEventScript = null;
    }

    void PutOutStarLight()
    {
        starLight?.Cleanup();
        starLight = null;
    }

    [FSM(State.HideResultSummary)]
    IEnumerator HideResultSummary(Updating evt)
    {
        yield return AtEnd.GoOn(() =>
        {
            fsm.SwitchTo(State.Nothing);
            new Ended().Dispatch();
        });
        new ResultSummaryHiding().Dispatch();
        tapMessageText.SetActive(false);
        // The flag is also false once SlideAdButtonOut has run for an advert, so a button that is
        // already away doesn't slide out twice.
        if (ShowDoubleBounsReward) yield return Step(SlideAdButtonOut());
        if (RewardStar) yield return Step(FlyStar());
        yield return Step(FlyCoins());
        // Kept in local variables, because the prizes also arrive after the player has left the stage.
        var (tickets, seasonCoins) = (eventTicketStatus, seasonCoinStatus);
        yield return Step(FlyPrize(ticketTr, TownUtility.ItemFlyType.EventTicket,
            onArrival: () => tickets.SetTrackMode(isTrackMode: false, lastEventTicketCount + ticketValue)));
        yield return Step(FlyPrize(seasonCoinTr, TownUtility.ItemFlyType.SeasonCoin,
            onArrival: () => seasonCoins.SetTrackMode(isTrackMode: false, lastSeasonCoinCount + seasonCoinValue)));
        ForceCounters(StatusType.None);
        yield return TakeMoneyboxAway();

        yield return Step(ShowPiggyBank());
        yield return Step(ShowTailorClass());
        yield return WaitFor.Seconds(0.3f);
        PutOutStarLight();
        yield return HideContents();
    }

    /// <summary>Makes a routine a chore of its own, so that the next prize follows even if this one fails.</summary>
    Chore Step(IEnumerator routine)
    {
        var step = Chore.Create(routine);
        sideChores.Add(step);
        return step;
    }

    /// <summary>Moves the star to the status bar, and turns its big picture into the small one on the way.</summary>
    IEnumerator FlyStar()
    {
        SoundModule.PlaySound("Match3WinStarWave");
        var (from, to) = (starTr.Position, playerStatus.GetIconTransform(StatusType.Star)!.Position);
        yield return TweenAnimation.Over(STAR_FLYING_TIME, rate =>
        {
            var late = Easing.SineIn(rate);
            // X and Y run at different speeds, which bends the path: halfway through the time, the
            // star has made about 29% of its way in X but 94% in Y.
            starTr.SetPositionXY(float.Lerp(from.X, to.X, late), float.Lerp(from.Y, to.Y, Easing.QuartOut(rate)));
            starTr.LocalScale = new(float.Lerp(1, LANDED_STAR_SCALE, Easing.QuadOut(rate)));
            starTr.LocalEuler = new(0, 0, -360 * Easing.CubicIn(rate));
            bigStar.Alpha = 1 - late;
            // Fully visible when late is 0.5, while the big picture is still at half, so the star
            // doesn't go faint in the middle of the change.
            miniStar.Alpha = Math.Min(2 * late, 1);
            background.Alpha = 1 - late / 2;
            if (starLight?.Fx is not { } light) return;
            light.Position = starTr.Position;
            light.LocalScale = starTr.LocalScale;
        });
        PutOutStarLight();
        SoundModule.PlaySound("Match3WinStarWaveEnd");
        playerStatus.PopAnimation(StatusType.Star);
        starStatus.SetTrackMode(isTrackMode: true);
        // The small picture sits inside the star, which is at 0.17 by now, so this growth from 1
        // to 2 shows as 0.17 to 0.34.
        yield return TweenAnimation.Over(seconds: 0.2f, rate =>
        {
            miniStar.Transform.LocalScale = new(1 + rate);
            miniStar.Alpha = 1 - rate;
        });
        starTr.SetActive(false);
    }

    /// <summary>Empties the money box while coins fly to the status bar, where the number rises as they arrive.</summary>
    IEnumerator FlyCoins()
    {
        // Gives the coins that are through after some seconds, from 0 to goldValue; a negative
        // time counts as 0. Of 7 coins, 4 are through after 0.75 seconds, as 3.5 is rounded up.
        int Share(float seconds) => (int)MathF.Ceiling(Math.Clamp(seconds / COIN_EVENT_RUNNING_TIME, 0, 1) * goldValue);

        var nextCoin = 0f;
        yield return TweenAnimation.Over(COIN_EVENT_RUNNING_TIME + COIN_FLYING_TIME, rate =>
        {
            var seconds = rate * (COIN_EVENT_RUNNING_TIME + COIN_FLYING_TIME);
            goldText.Value = $"{goldValue - Share(seconds)}";
            // Runs one flight behind the money box: for 7 coins at 0.75 seconds the box shows 3,
            // while the counter has gained Share(0.45) = 3, since 2.1 is rounded up.
            coinStatus.SetTrackMode(isTrackMode: false, lastCoinCount + Share(seconds - COIN_FLYING_TIME));
            // The flying coins are paced by time and not by goldValue: at most one in 0.03
            // seconds, and none from 1.5 seconds on, which leaves the last one time to land.
            if (seconds < nextCoin || seconds >= COIN_EVENT_RUNNING_TIME) return;
            nextCoin = seconds + SECONDS_BETWEEN_COINS;
            StartBeside(FlyCoin(withSound: seconds < COIN_EVENT_RUNNING_TIME / 2));
        });
        coinStatus.SetTrackMode(isTrackMode: true);
    }

    IEnumerator FlyCoin(bool withSound)
    {
        var coin = TemplatePool.Spawn("UI/clearCoin", STATUS_CANVAS, "clearCoin")!;
        flyingCoins.Add(coin);
        coin.SetActive(true);
        var (from, to) = (goldIcon.Position, playerStatus.GetIconTransform(StatusType.Coin)!.Position);
        yield return TweenAnimation.Over(COIN_FLYING_TIME, rate =>
            coin.Transform.SetPositionXY(float.Lerp(from.X, to.X, Easing.CubicIn(rate)), float.Lerp(from.Y, to.Y, rate)));
        if (withSound) SoundModule.PlaySound("Match3BonusGoldCount");
        HapticModule.TriggerHaptic(HapticType.StageDefault, delay: 0);
        playerStatus.PushAnimation(StatusType.Coin);
        StageEffectCanvasController.Play("FX/Template/Fx_coin_get_02", to, seconds: 1);
        // Leaves the list before it goes back to the pool, so that the list doesn't keep a coin
        // that may be in use elsewhere.
        flyingCoins.Remove(coin);
        TemplatePool.Despawn(coin);
    }

    /// <summary>Slides the money box down. It fades on the way, as it doesn't leave a tall window.</summary>
    IEnumerator TakeMoneyboxAway()
    {
        var (group, place) = (moneyboxTr.GetComponent<CanvasGroup>()!, moneyboxTr.AnchoredPosition);
        yield return TweenAnimation.Over(seconds: 0.5f, rate =>
        {
            moneyboxTr.AnchoredPosition = place - new Vector2(0, 400 * rate);
            // Stays at 1 for the first half and then falls to 0, for example to 0.5 at a rate of
            // 0.75.
            group.Alpha = Math.Min(2 - 2 * rate, 1);
        });
        moneyboxTr.SetActive(false);
    }

    /// <summary>
    /// A prize that was not won is inactive since AddToMoneybox: it has no flight and no onArrival,
    /// only the short pause.
    /// </summary>
    static IEnumerator FlyPrize(RectTransform prize, TownUtility.ItemFlyType type, Action onArrival)
    {
        if (prize.Node.ActiveSelf)
        {
            yield return TownUtility.ItemFlyChore(new TownUtility.ItemFlyData
            {
                Type = type,
                Tr = prize.FindChildByName("Icon")!,
                CanvasTr = TransformEx.Find(STATUS_CANVAS)!,
                KeepTrVisibleStatus = true,
                FuncOnBegin = () => prize.FindChildByName<Text>("Text")!.Value = "0",
                FuncOnEnd = onArrival,
            }, endDelay: 0.2f);
        }
        yield return WaitFor.Seconds(0.2f);
    }

    IEnumerator HideContents()
    {
        if (!contentsTr.Node.ActiveSelf) yield break;
        yield return DialogAnimation.ScaleAnim(contentsTr, Vector3.One, new(0, 0, 1), Easing.BackIn, interval: 0.5f);
        contentsTr.SetActive(false);
    }

    IEnumerator ShowPiggyBank()
    {
        if (piggyBankModule.GetItem() is not { } offer) yield break;
        new DisplayEvents().Dispatch();
        piggyBankDialog = PiggyBankResultDialog.Show(
            offer.ArgMin, offer.ArgMax, piggyBankModule.LastCurrentCoin, piggyBankModule.LastAddedCoin, DialogOptions.NoBackground);
        yield return piggyBankDialog.WaitForClose();
    }

    IEnumerator ShowTailorClass()
    {
        if (!tailorClassEventModule.IsEventProceed) yield break;
        new DisplayEvents().Dispatch();
        var wins = tailorClassEventModule.TailorClassWinCount;
        var node = TemplatePool.Spawn(TailoringClassProgress.TEMPLATE, "UIRoot/DialogCanvas")!;
        var widget = tailorEventScript = node.GetComponent<TailoringClassProgress>()!;
        // Starts with the wins before this one, since AddCount follows: for a third win the widget
        // is set up with 2.
        widget.Setup(wins - 1, lastStageNumber, takesClicks: false);
        widget.EnableTorsoAnimation(flag: false);
        widget.ShowTween();
        yield return WaitFor.GameSeconds(0.5f);
        yield return widget.AddCount();
        yield return WaitFor.GameSeconds(0.2f);
        if (!tailorClassEventModule.IsRewarded()) yield break;

        // The gift appears in the middle of the screen, in front of a dark background.
        yield return HideContents();
        // Can only make the background darker: after the star's flight it is at 0.5 and stays
        // there until the rate passes 0.5; without a star it is at 1 already.
        yield return TweenAnimation.Over(seconds: 0.3f, rate => background.Alpha = Math.Max(background.Alpha, rate));
        yield return widget.DisplayRewarded(tailorClassEventModule.LastRewardItem, wins, tapMessageTextCenter);
        // From here GoOn accepts a click and clears the flag, which the fireworks watch; a click
        // during the half second before them counts too.
        isWaitForContinue = true;
        yield return WaitFor.GameSeconds(0.5f);
        yield return Fireworks.Launch(goesOn: () => isWaitForContinue);
        tapMessageTextCenter.SetActive(false);
    }
}
