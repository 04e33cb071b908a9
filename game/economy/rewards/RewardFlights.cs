using System.Collections;
using static Varnok.TownUtility;

namespace Varnok;

/// <summary>
/// Lets icons of rewards fly to their counters, which are shown meanwhile even if they are hidden. The icons land and the counters are
/// released even if the sender is gone by then. A change of the game's state cuts the flights off.
/// </summary>
sealed class RewardFlights : ResettableEntity<List<ItemFlyData>, float>
{
    const string TAG = nameof(TownUtility);
    const float POP_DURATION = 0.4f, FLY_DURATION = 0.5f, SHRINK_DURATION = 0.2f, ARC_HEIGHT = 0.25f;
    const int POP = 0, FLIGHT = 1, LANDING = 2;

    static readonly float[] defaultScaleFactors = [1.1f, 1.2f, 0];
    static readonly MenuType[] playButtons = [MenuType.PlayStage, MenuType.PlayRepeatStage, MenuType.PlayNonstopEvent];

    readonly List<Chore> flights = [];
    Chore? watch;
    StatusType forcedCounters;
    MenuType forcedButtons;

    protected override bool OnSetup(List<ItemFlyData> icons, float endDelay)
    {
        foreach (var icon in icons) forcedCounters |= GetPlayerStatusTypefromItemFlyType(icon.Type);
        if (icons.Exists(icon => icon.Type == ItemFlyType.Item) && !IsAnyPlayButtonShown()) forcedButtons = MenuType.PlayStage;
        ForceDestinations();
        flights.AddRange(icons.Where(icon => icon.Type != ItemFlyType.Invalid).Select(Launch));
        watch = Chore.Execute(EndAfterLanding(endDelay));
        return true;
    }

    protected override void OnCleanup()
    {
        watch.SafeCancel();
        flights.CancelAndClearAll();
        forcedCounters = StatusType.None;
        forcedButtons = MenuType.None;
        ForceDestinations();
    }

    static bool IsAnyPlayButtonShown() =>
        GameSystem.FindModule<TownMenu>() is { } menu && playButtons.Any(button => menu.GetMenuState(button) != MenuEntity.State.Hide);

    /// <summary>Shows what all running flights need. They share one tag, so each call has to name everything.</summary>
    void ForceDestinations()
    {
        var (counters, buttons) = (forcedCounters, forcedButtons);
        foreach (var other in EntitySystem.Enumerable<RewardFlights>())
        {
            counters |= other.forcedCounters;
            buttons |= other.forcedButtons;
        }
        new PlayerStatus.SetVisibleCall { Tag = TAG, ForcedVisibleStatus = counters }.Dispatch();
        new TownMenu.SetVisibleCall { Tag = TAG, ForcedVisibleStatus = buttons }.Dispatch();
    }

    IEnumerator EndAfterLanding(float endDelay)
    {
        yield return AtEnd.GoOn(Cleanup);
        do yield return WaitFor.Update();
        while (flights.Exists(flight => flight.IsExecuting));
        if (endDelay > 0) yield return WaitFor.GameSeconds(endDelay);
    }

    static Chore Launch(ItemFlyData icon)
    {
        var isSourceHidden = false;
        var flight = new IconFlight(icon.Tr, icon.CanvasTr, icon.Delay, Fly);
        flight.OnFinished += _ =>
        {
            if (isSourceHidden && !icon.SkipRestoreTrVisibleStatus && icon.Tr) icon.Tr.SetActive(true);
            icon.FuncOnEnd?.Invoke();
        };
        flight.Execute();
        return flight;

        IEnumerator Fly(RectTransform copy)
        {
            icon.FuncOnSetup?.Invoke(copy);
            yield return WaitFor.Update();
            isSourceHidden = !icon.KeepTrVisibleStatus && IconFlight.IsThere(icon.Tr);
            if (isSourceHidden) icon.Tr.SetActive(false);
            yield return Swell(copy, ScaleFactor(icon, POP), POP_DURATION);
            icon.FuncOnBegin?.Invoke();
            if (icon.FlyDelay > 0) yield return WaitFor.GameSeconds(icon.FlyDelay);
            if (!copy || FindDestination(icon.Type) is not { } destination) yield break;
            yield return Arc(copy, destination, ScaleFactor(icon, FLIGHT));
            PlayLandingSound(icon.Type);
            HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
            yield return Swell(copy, ScaleFactor(icon, LANDING), SHRINK_DURATION);
        }
    }

    static float ScaleFactor(ItemFlyData icon, int phase) => (icon.ScaleFactors?.Length > phase ? icon.ScaleFactors : defaultScaleFactors)[phase];

    static IEnumerator Swell(Transform copy, float factor, float seconds) =>
        Move(copy, seconds, (scale, rate) => copy.LocalScale = Vector3.Lerp(scale, scale * factor, Easing.CubicOut(rate)));

    static IEnumerator Arc(Transform copy, Transform destination, float factor)
    {
        var from = copy.Position;
        return Move(copy, FLY_DURATION, (scale, rate) =>
        {
            var height = ARC_HEIGHT * EngineMath.PingPong(Easing.CubicOutIn(rate), 0.5f);
            var place = Vector3.Lerp(from, destination.Position, Easing.SineOut(rate)) + new Vector3(height, 2 * height, 0);
            // Counters lie at the upper edge of the window, so an icon that rises to one must not fly higher.
            copy.Position = destination.Position.Y > from.Y ? place with { Y = Math.Min(place.Y, destination.Position.Y) } : place;
            copy.LocalScale = Vector3.Lerp(scale, scale * factor, Easing.CircOut(height));
        });
    }

    /// <summary>Animates the copy in front of its siblings. It may be destroyed with its parent at any time.</summary>
    /// <param name="step">Called with the scale that the copy began with, and the share of the time that has passed.</param>
    static IEnumerator Move(Transform copy, float seconds, Action<Vector3, float> step)
    {
        if (!copy) yield break;
        var scale = copy.LocalScale;
        yield return TweenAnimation.Over(seconds, rate =>
        {
            if (!copy) return;
            step(scale, rate);
            copy.SetAsLastSibling();
        });
    }

    static Transform? FindDestination(ItemFlyType type) => type switch
    {
        ItemFlyType.Item => EntitySystem.Get<PlayStageMenu>()?.RectTr.FindChildByName("Icon"),
        ItemFlyType.Coin => EntitySystem.Get<CoinStatus>()?.RectTr.FindChildByName("Board"),
        _ => GameSystem.FindModule<PlayerStatus>()?.GetIconTransform(GetPlayerStatusTypefromItemFlyType(type)),
    };

    static void PlayLandingSound(ItemFlyType type) => SoundModule.PlaySound(type switch
    {
        ItemFlyType.Heart or ItemFlyType.BatteryPack => "AddLife",
        ItemFlyType.Item => "PopUpShow01",
        _ => "Match3BonusGoldAppear",
    });
}
