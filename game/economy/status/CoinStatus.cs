/*
 * Places the coin counter, runs its ad sign and leads a click into the coin shop. A change of
 * visibility or a direct position call ends in SetPositionX, which starts MoveAnimation only for a
 * new target. The ad sign is polled by AdSignChore while the player is in town, and dialog
 * messages update it in between. Clicks on the counter and on the sign share OnButtonClick, which
 * also reports the steps of the shop lesson to TownTutorial. The number itself is kept by
 * BalanceStatus.
 */
using System.Collections;

namespace Varnok;

/// <summary>Counts the coins, and opens the coin shop at a click. Moves to the left edge when no lives or battery packs show.</summary>
public class CoinStatus() : BalanceStatus(ServerItemType.Coin)
{
    const float POSITION_LEFT = 50, POSITION_RIGHT = 290, MOVE_DURATION = 0.3f;
    const int AD_SIGN_LEVEL = 20, AD_SIGN_LEVEL_AFTER_LESSON = 12;

    static readonly Vector2 arrowPosition = new(0, -100);

    [SceneObject("UIRoot/PlayerStatusCanvas/CoinStatus/AdSign")] readonly RectTransform adSignTr = null!;

    [Injection] readonly AdModule adModule = null!;
    [Injection] readonly DialogModule dialogModule = null!;
    [Injection] readonly AppStateModule appStateModule = null!;

    /// <summary>
    /// The tags that hold the counter at the right. One tag's release leaves the others in force,
    /// and adding a tag twice still takes a single release.
    /// </summary>
    readonly HashSet<string> fixToRightList = [];

    [Managed] Chore moveAnimationChore = null!;
    [Managed] Chore adSignChore = null!;
    [Managed] SceneNode? tutorialArrow;

    /// <summary>
    /// Where the counter stands or is heading, which during a move differs from its anchored
    /// position.
    /// </summary>
    float targetPositionX;

    [SceneObject("UIRoot/PlayerStatusCanvas/CoinStatus")] public override RectTransform RectTr { get; set; } = null!;
    public override StatusType StatusType => StatusType.Coin;
    public int CoinValue => Value;

    /// <summary>Whether somebody keeps the counter at the right, whatever is beside it.</summary>
    public bool IsFixToRight => fixToRightList.Count > 0;

    protected override float DefaultWidth => 190;
    protected override float ExtendedWidth => 210;

    bool IsInTown => appStateModule.CurrentState == AppStateModule.State.Town;

    /// <summary>
    /// The lesson matters only below the higher level: with level 12 cleared but not 20, the sign
    /// also needs the CoinShopEnter lesson; once 20 is cleared, it doesn't. Either way, the ad must
    /// be active and available, and no dialog may be visible.
    /// </summary>
    bool IsSignVisible =>
        !dialogModule.AnyVisible()
        && (Level.IsCleared(AD_SIGN_LEVEL) || Level.IsCleared(AD_SIGN_LEVEL_AFTER_LESSON) && Tutorial.IsCleared(nameof(TownTutorial.Kind.CoinShopEnter)))
        && adModule.IsActive(AdKind.CoinShop) && adModule.IsAvailable(AdKind.CoinShop);

    /// <summary>
    /// Only records the wish and moves nothing. PlayerStatus calls it before it applies the
    /// visibility from the same message, so that a placement made then already counts the tag.
    /// </summary>
    public void UpdateFixToRight(string tag, bool fix)
    {
        if (fix) fixToRightList.Add(tag);
        else fixToRightList.Remove(tag);
    }

    public void SetPositionToLeft() => SetPositionX(POSITION_LEFT);
    public void SetPositionToRight() => SetPositionX(POSITION_RIGHT);

    public override void Update()
    {
        base.Update();
        // Whatever lies over the town hides its menu, and the arrow with it.
        tutorialArrow?.SetActive(EntitySystem.Get<GameSettingMenu>() is { IsVisible: true });
    }

    public override void RefreshEnable()
    {
        base.RefreshEnable();
        Button.Enabled = IsEnable && SyncReportModule.StoreEnable;
    }

    public override void ClearState()
    {
        // Cleared before the base resets its state, so that a placement made during that reset
        // finds no old tags.
        fixToRightList.Clear();
        base.ClearState();
    }

    protected override bool OnSetup()
    {
        // Position and target start out equal; otherwise SetPositionX could skip a move that is
        // needed. The chores are created before the base setup, since SetPositionX relies on
        // moveAnimationChore.
        PlaceX(targetPositionX = POSITION_RIGHT);
        moveAnimationChore = Chore.Create(MoveAnimation);
        adSignChore = Chore.Create(AdSignChore);
        if (!base.OnSetup()) return false;
        RefreshEnable();
        return true;
    }

    protected override void OnChangeVisible()
    {
        // While it is hiding, the counter stays where it is instead of sliding away.
        if (CurrentState != State.Hiding) SetPositionX(IsFixToRight || RefillStatus.IsAnyVisible ? POSITION_RIGHT : POSITION_LEFT);
    }

    void SetPositionX(float x)
    {
        if (x == targetPositionX) return;
        if (!Scouter.IsActive()) LogSystem.Info($"COIN STATUS SET X = {x}");
        // The running move is reset before the new one starts, and the target is set in between
        // because MoveAnimation reads it.
        moveAnimationChore.Reset();
        targetPositionX = x;
        moveAnimationChore.Execute();
    }

    IEnumerator MoveAnimation()
    {
        // Starting from the present position lets an interrupted move turn round without a jump.
        var from = RectTr.AnchoredPosition.X;
        Func<float, float> easing = targetPositionX > from ? Easing.BackOut : Easing.QuintOut;
        for (var time = TimeTracker.Create(MOVE_DURATION, ClockType.EngineFrameTime); !time.IsIntervalOver && CurrentState != State.Hide;)
        {
            PlaceX(float.Lerp(from, targetPositionX, easing(time.IntervalRate01)));
            yield return WaitFor.Update();
        }
        // Reached also when hiding cuts the loop short, so the counter still ends exactly on its
        // target.
        PlaceX(targetPositionX);
    }

    IEnumerator AdSignChore()
    {
        while (true)
        {
            adSignTr.SetActive(IsSignVisible);
            yield return WaitFor.GameSeconds(1);
        }
    }

    IEnumerator OnButtonClick()
    {
        if (!AcceptClick() || !TownPopupSequenceModule.IsSequenceEnd()) yield break;
        Smart.Cleanup(ref tutorialArrow);
        if (TownTutorial.GetCurrentKind() == TownTutorial.Kind.CoinShopStart)
            new TownTutorial.FinishCall { Kind = TownTutorial.Kind.CoinShopStart }.Dispatch();
        yield return DialogSequence.PurchaseCoin(DialogOptions.AutoClose);

        // This ends the lesson even if the shop couldn't open.
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.CoinShopEnter }.Dispatch();
    }

    [Handler("PlayerStatusCanvas/CoinStatus")] IEnumerator Handler_Coin(InputAssistant.Clicked msg) => OnButtonClick();

    [Handler("PlayerStatusCanvas/AdSign")]
    IEnumerator Handler_AdSign(InputAssistant.Clicked msg)
    {
        // The sign is clicked separately from the button, so it has to check for itself that the
        // counter is enabled.
        if (IsEnable) yield return OnButtonClick();
    }

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        Smart.Cleanup(ref tutorialArrow);
        adSignTr.SetActive(false);
        adSignChore.Reset();
        // Elsewhere the chore stays reset, and the sign remains hidden as set above.
        if (msg.State == AppStateModule.State.Town) adSignChore.Execute();
    }

    [Handler]
    void Handler(Dialog.Closed msg)
    {
        // Spares the player the wait of up to a second for the next poll.
        if (IsInTown) adSignTr.SetActive(IsSignVisible);
    }

    [Handler]
    void Handler(TownTutorial.Begin msg)
    {
        // An arrow that is already there is kept, so a repeated message doesn't add a second one.
        if (msg.Kind == TownTutorial.Kind.CoinShopStart) tutorialArrow ??= HintArrow.Point(RectTr, HintArrow.UP, arrowPosition);
    }

    [Handler] void Handler(TownTutorial.End msg) => Smart.Cleanup(ref tutorialArrow);
    [Handler] void Handler(Dialog.Opening msg) => adSignTr.SetActive(false);
}
