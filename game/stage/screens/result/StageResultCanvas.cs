using System.Collections;

namespace Varnok;

/// <summary>
/// The screen after a win: a money box that fills with coins, then the result with a star and fireworks, and last the prizes that fly to
/// the status bar. Its owner calls <see cref="NextStep"/> to go on.
/// </summary>
/// <remarks>The value for the setup tells whether the win gives a star. Clicks only count in states that wait for one.</remarks>
public partial class StageResultCanvas : ResettableEntity<bool>
{
    const string TEMPLATE = "UI/StageResult", LEVELCLEAR_AD = "LEVELCLEAR_AD";
    const float MONEYBOX_WIDTH = 250, PRIZE_WIDTH = 100, AD_SLIDE_SECONDS = 0.35f;

    readonly FSM<State> fsm = new();

    [TemplatePool(TEMPLATE, "UIRoot", RegisterDispatcher = true)] readonly RectTransform canvasTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Background")] readonly CanvasGroup background = null!;
    [TemplatePool(TEMPLATE, ChildPath = "SkipText")] readonly CanvasGroup skipText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "TapMessageText")] readonly CanvasGroup tapMessageText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "TapMessageTextCenter")] readonly Text tapMessageTextCenter = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents")] readonly RectTransform contentsTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/Emblem")] readonly RectTransform emblemTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Moneybox")] readonly RectTransform moneyboxTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Moneybox/Gold/Text")] readonly Text goldText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Moneybox/Ticket")] readonly RectTransform ticketTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Moneybox/SeasonCoin")] readonly RectTransform seasonCoinTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "AdButton")] readonly RectTransform adButtonTr = null!;

    // The positions between which the money box and the advert's button move.
    [TemplatePool(TEMPLATE, ChildPath = "Hints/FrameBonus")] readonly RectTransform frameBonusHint = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Hints/FrameOrigin")] readonly RectTransform frameOriginHint = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Hints/FrameWithAdButton")] readonly RectTransform frameWithAdButtonHint = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Hints/AdButtonIn")] readonly RectTransform adButtonInHint = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Hints/AdButtonOut")] readonly RectTransform adButtonOutHint = null!;

    [Injection] readonly Frame frame = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly StageFinishDirect finishDirect = null!;
    [Managed] readonly List<Chore> sideChores = [];
    [Managed] AdOffer? adOffer;
    [Managed] Chore? advertChore;
    int goldValue, ticketValue, seasonCoinValue;
    bool isWaitForSkip, isWaitForContinue;

    public enum State { Nothing, ShowMoneybox, Moneybox, ShowResultSummary, ResultSummary, HideResultSummary }

    public class MoneyboxDisplaying : MessageBase;
    public class ResultSummaryDisplaying : MessageBase;

    /// <summary>Sent when the player takes the prizes. The number of coins is final then.</summary>
    public class ResultSummaryHiding : MessageBase;

    /// <summary>Sent when the piggy bank or an event is about to show its progress.</summary>
    public class DisplayEvents : MessageBase;

    /// <summary>Sent when the player skips the bonus phase.</summary>
    public class Skipped : MessageBase;
    public class Ended : MessageBase;

    /// <summary>Goes on as by a click.</summary>
    public class GoOnCall : MessageBase;

    public bool RewardStar { get; private set; }

    /// <summary>Whether the player can double the coins by watching an advert.</summary>
    public bool ShowDoubleBounsReward { get; private set; }

    public State CurrentState => fsm.CurrentState;

    /// <summary>The coins in the money box.</summary>
    public int Coins => goldValue;

    /// <summary>Whether the screen stays until the player clicks.</summary>
    public bool IsWaitingForClick => CurrentState == State.ResultSummary || isWaitForContinue;

    /// <summary>Shows the money box when called first, and then the result.</summary>
    public void NextStep()
    {
        if (CurrentState == State.Nothing) fsm.SwitchTo(State.ShowMoneybox);
        else if (CurrentState == State.Moneybox) fsm.SwitchTo(State.ShowResultSummary);
        else EngineConsole.Error("Invalid request: CurrentState=" + CurrentState);
    }

    /// <summary>Sets the number of coins in the money box.</summary>
    public void Set(int value)
    {
        goldValue = value;
        goldText.Value = $"{value}";
    }

    /// <summary>Sets the number of coins like <see cref="Set"/>, but lets it count up.</summary>
    public void CountUp(int value, float seconds)
    {
        var from = goldValue;
        goldValue = value;
        StartBeside(TweenAnimation.Over(seconds, rate => goldText.Value = $"{MathF.Round(float.Lerp(from, value, rate))}"));
    }

    /// <summary>Lets the player skip the bonus phase with a click.</summary>
    public void ShowSkip()
    {
        if (isWaitForSkip) return;
        isWaitForSkip = true;
        StartBeside(OfferSkip());
    }

    public override void Update() => fsm.Update();

    protected override bool OnSetup(bool rewardStar)
    {
        RewardStar = rewardStar;
        isWaitForSkip = isWaitForContinue = false;
        canvasTr.SetActive(true);
        foreach (var part in (Component[])[background, skipText, tapMessageText, tapMessageTextCenter, contentsTr, starTr, moneyboxTr, adButtonTr])
            part.SetActive(false);
        emblemTr.SetActive(!rewardStar);
        emblemTr.ShowOnlyChild(stageData.PlayInfo.IsNonstopStage() ? "Studio" : "Runway");
        adOffer = AdOffer.Create(AdKind.DoubleBonusReward, adButtonTr.FindChildByName("WatchAdButton")!, LEVELCLEAR_AD);
        ShowDoubleBounsReward = adOffer != null;

        Set(0);
        ticketValue = SyncReportModule.GetTicketReward(stageData.PlayInfo);
        seasonCoinValue = finishDirect.Reporter.SeasonCoins;
        moneyboxTr.SizeDelta = moneyboxTr.SizeDelta with { X = MONEYBOX_WIDTH };
        AddToMoneybox(ticketTr, ticketValue);
        AddToMoneybox(seasonCoinTr, seasonCoinValue);
        fsm.Setup(this, State.Nothing);
        return true;
    }

    protected override void OnCleanup()
    {
        fsm.Cleanup();
        adOffer?.Cleanup();
        CleanupPrizes();
        canvasTr.SetActive(false);
    }

    static IEnumerator FadeIn(CanvasGroup group, float seconds, Func<float, float> easing)
    {
        group.SetActive(true);
        return TweenAnimation.Over(seconds, rate => group.Alpha = Math.Min(easing(rate), 1));
    }

    void StartBeside(IEnumerator routine) => sideChores.Add(Chore.Execute(routine));

    void AddToMoneybox(RectTransform prize, int count)
    {
        prize.SetActive(count > 0);
        if (count == 0) return;
        prize.FindChildByName<Text>("Text")!.Value = $"{count}";
        prize.AnchoredPosition = prize.AnchoredPosition with { X = moneyboxTr.SizeDelta.X };
        moneyboxTr.SizeDelta += new Vector2(PRIZE_WIDTH, 0);
    }

    [FSM(State.ShowMoneybox)]
    IEnumerator ShowMoneybox(Updating evt)
    {
        yield return AtEnd.GoOn(() => fsm.SwitchTo(State.Moneybox));
        moneyboxTr.AnchoredPosition = frameBonusHint.AnchoredPosition;
        yield return WaitFor.GameSeconds(0.5f);
        StagePartner.Animate(CharacterAnimation.AnimType.Success);
        yield return FadeIn(moneyboxTr.GetComponent<CanvasGroup>()!, seconds: 0.5f, Easing.BackOut);
    }

    [FSM(State.Moneybox)] void BeginMoneybox(BeginState evt) => new MoneyboxDisplaying().Dispatch();

    IEnumerator OfferSkip()
    {
        yield return FadeIn(skipText, seconds: 0.5f, Easing.CircOut);
        while (isWaitForSkip) yield return WaitFor.Update();
        yield return TweenAnimation.Over(seconds: 0.5f, rate => skipText.Alpha = 1 - Easing.CircIn(rate));
        skipText.SetActive(false);
    }

    [FSM(State.ShowResultSummary)]
    IEnumerator ShowResultSummary(Updating evt)
    {
        yield return AtEnd.GoOn(() => fsm.SwitchTo(State.ResultSummary));
        isWaitForSkip = false;
        background.SetActive(true);
        yield return TweenAnimation.Over(seconds: 0.5f, rate =>
        {
            background.Alpha = Math.Min(Easing.BackOut(rate), 1);
            frame.CoverAlpha = Easing.CircOut(rate);
            moneyboxTr.AnchoredPosition = Vector2.Lerp(frameBonusHint.AnchoredPosition, frameOriginHint.AnchoredPosition, Easing.BackOut(rate));
        });
        contentsTr.LocalScale = Vector3.One;
        contentsTr.SetActive(true);
        ShowStar();
        StageDirectorModule.PlayVoice("Goodjob", delay: 0.5f, force: true, stoppable: false);
        if (ShowDoubleBounsReward) yield return SlideAdButtonIn();
        FadeInTapText();
        ShowCounters();
    }

    [FSM(State.ResultSummary)] void BeginResultSummary(BeginState evt) => new ResultSummaryDisplaying().Dispatch();
    [FSM(State.ResultSummary)] IEnumerator Celebrate(Updating evt) => Fireworks.Launch(goesOn: () => true);

    void FadeInTapText() => StartBeside(FadeIn(tapMessageText, seconds: 0.3f, Easing.Linear));

    IEnumerator SlideAdButtonIn()
    {
        ShowDoubleBounsReward = true;
        adButtonTr.SetActive(true);
        adOffer!.ShowArrow(adButtonTr.FindChildByName("ArrowAnchor")!);
        yield return TweenAnimation.Over(AD_SLIDE_SECONDS, rate => PlaceAdButton(Easing.CubicOut(rate)));
    }

    IEnumerator SlideAdButtonOut()
    {
        ShowDoubleBounsReward = false;
        adOffer!.HideArrow();
        yield return TweenAnimation.Over(AD_SLIDE_SECONDS, rate => PlaceAdButton(1 - Easing.CubicIn(rate)));
        adButtonTr.SetActive(false);
    }

    /// <summary>Places the advert's button between hidden (0) and shown (1), and moves the money box out of its way.</summary>
    void PlaceAdButton(float share)
    {
        moneyboxTr.AnchoredPosition = Vector2.Lerp(frameOriginHint.AnchoredPosition, frameWithAdButtonHint.AnchoredPosition, share);
        adButtonTr.AnchoredPosition = Vector2.Lerp(adButtonOutHint.AnchoredPosition, adButtonInHint.AnchoredPosition, share);
        adButtonTr.LocalScale = Vector3.Lerp(adButtonOutHint.LocalScale, adButtonInHint.LocalScale, share);
    }

    /// <summary>Plays the advert. The owner of this screen doubles the coins. After an unfinished advert, the button returns.</summary>
    IEnumerator WatchAdvert()
    {
        tapMessageText.SetActive(false);
        yield return SlideAdButtonOut();
        yield return WaitFor.Seconds(1);
        yield return adOffer!.Watch();
        if (adOffer.Result == true) yield return WaitFor.Seconds(1);
        else if (adOffer.Result == false) yield return SlideAdButtonIn();
        FadeInTapText();
    }

    bool IsWaitForTap => CurrentState == State.ResultSummary && advertChore is not { IsExecuting: true };

    [Handler("./WatchAdButton")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (!IsWaitForTap) return;
        SoundModule.PlaySound("ButtonClick");
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        if (adOffer!.Accept()) advertChore = Chore.Execute(WatchAdvert);
    }

    [Handler("./TouchResult")] void Handler(InputAssistant.PointerClicked msg) => GoOn();
    [Handler] void Handler(GoOnCall call) => GoOn();

    void GoOn()
    {
        if (IsWaitForTap) fsm.SwitchTo(State.HideResultSummary);
        if (!isWaitForSkip && !isWaitForContinue) return;
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        var isSkipped = isWaitForSkip;
        isWaitForSkip = isWaitForContinue = false;
        if (isSkipped) new Skipped().Dispatch();
    }
}
