using System.Collections;

namespace Varnok;

/// <summary>Counts the lives, or the time for which they are infinite.</summary>
public class HeartStatus : RefillStatus
{
    const float HEART_FLYING_DURATION = 0.8f, HEART_FLYING_DELAY = 0.2f;

    [SceneObject("UIRoot/PlayerStatusCanvas")] readonly RectTransform canvasTr = null!;
    [SceneObject("UIRoot/PlayerStatusCanvas/HeartStatus/Image")] readonly RectTransform heartImageTr = null!;
    [SceneObject("UIRoot/PlayerStatusCanvas/HeartStatus/ImageAlter")] readonly RectTransform infiniteHeartImageTr = null!;

    [Managed] readonly List<Chore> flights = [];

    /// <summary>Moves the flying copy to the icon, in place of the usual flight.</summary>
    public delegate IEnumerator Tween(RectTransform copy, RectTransform icon);

    [SceneObject("UIRoot/PlayerStatusCanvas/HeartStatus")] public override RectTransform RectTr { get; set; } = null!;
    public override StatusType StatusType => StatusType.Heart;

    /// <summary>The lives that the counter shows.</summary>
    public Heart.State HeartState { get; private set; }

    /// <inheritdoc cref="BalanceStatus.SetTrackMode"/>
    public void SetTrackMode(bool isTrackMode, Heart.State customValue = default)
    {
        HeartState = customValue;
        IsTrackMode = isTrackMode;
        UpdateValue();
    }

    /// <summary>Adds one to a frozen counter, when the heart of a life that was given before has landed on it.</summary>
    public void CountLanded()
    {
        if (!IsTrackMode) SetTrackMode(isTrackMode: false, HeartState with { Count = HeartState.Count + 1 });
    }

    public override void UpdateValue()
    {
        if (IsTrackMode) HeartState = Heart.CurrentState;
        Redraw();
    }

    /// <summary>Flies copies of an icon to the counter. Each adds a life when it lands, and also when it can't fly or is cut off.</summary>
    public IEnumerator FlyAndAddHeart(RectTransform targetTr, int count, Tween? customTween = null) =>
        FlyHearts(targetTr, count, () => Heart.Charge(1, -Heart.GetChargeElapsedTime(), allowOverCharge: false), customTween);

    public IEnumerator FlyAndAddInfiniteHeart(RectTransform targetTr, TimeSpan duration, Tween? customTween = null) =>
        FlyHearts(targetTr, count: 1, () => Heart.AddInifiniteTime(duration), customTween);

    /// <summary>Flies copies of an icon to the counter without adding lives, because the player has them already.</summary>
    /// <param name="onArrival">Called once for each life, however its flight ends.</param>
    public IEnumerator FlyHearts(RectTransform targetTr, int count, Action? onArrival, Tween? customTween = null)
    {
        flights.RemoveAll(flight => !flight.IsExecuting);
        var hearts = Enumerable.Range(0, Math.Max(count, 0)).Select(Launch).ToList();
        while (hearts.Exists(heart => heart.IsExecuting)) yield return WaitFor.Update();

        Chore Launch(int index)
        {
            var flight = new IconFlight(targetTr, canvasTr, index * HEART_FLYING_DELAY, copy => FlyToIcon(copy, isSound: index == 0, customTween));
            flight.OnFinished += _ => onArrival?.Invoke();
            flights.Add(flight);
            flight.Execute();
            return flight;
        }
    }

    protected override void Draw()
    {
        heartImageTr.SetActive(!HeartState.InfiniteStatus);
        infiniteHeartImageTr.SetActive(HeartState.InfiniteStatus);
        if (HeartState.InfiniteStatus) DrawEndless(Heart.GetInfiniteRemainTime(HeartState.InfiniteEndTime.Ticks));
        else DrawCount(HeartState.Count, Heart.GetChargeRemainTime(), "desc_playerStatusHeartFull");
    }

    IEnumerator FlyToIcon(RectTransform copy, bool isSound, Tween? customTween)
    {
        var (from, scale, size) = (copy.Position, copy.LocalScale, copy.SizeDelta);
        yield return customTween?.Invoke(copy, heartImageTr) ?? TweenAnimation.Over(HEART_FLYING_DURATION, rate =>
        {
            copy.Position = Vector3.Lerp(from, heartImageTr.Position, Easing.QuadOut(rate));
            copy.LocalScale = Vector3.Lerp(scale, heartImageTr.LocalScale, rate);
            copy.SizeDelta = Vector2.Lerp(size, heartImageTr.Rect.Size, rate);
        });
        if (isSound) SoundModule.PlaySound("AddLife");
    }

    [Handler] void Handler(Heart.StateUpdated msg) => UpdateValue();
    [Handler("PlayerStatusCanvas/HeartStatus")] IEnumerator Handler(InputAssistant.Clicked msg) => OnButtonClick(Heart.Buy);
}
