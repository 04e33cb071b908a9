/*
 * Runs the canvas around the board: registering turns it on, sets up the panels and sends
 * Initialized, and unregistering takes this back. A DrawStuckCall starts the handler, which first
 * lets TellThatNothingMoves show one banner and then turns it over to the other. DrawStuckEnd goes
 * out between the two halves, so that the shuffle can begin while the second banner is shown.
 * Move, Shift and Nudge build the tweens, with positions measured from zero and not from the
 * banner's current place.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows the panels around the board, and the banners when no move is possible.</summary>
public partial class StageCanvasController : Module
{
    const string STUCK = "UIRoot/StageCanvas/PlayableAreaBox/Stuck/";

    /// <summary>
    /// Full width but no height: a banner at this scale looks edge-on, which is the moment when one
    /// gives way to the other.
    /// </summary>
    static readonly Vector2 flat = new(1, 0);

    readonly InfoPanel infoPanel = new();
    readonly ItemPanel itemPanel = new();
    readonly DrawStuckEnd drawStuckEnd = new();

    [SceneObject("UIRoot/StageCanvas")] readonly RectTransform canvas = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera camera2D = null!;
    [SceneObject(STUCK + "NoMoves")] readonly RectTransform noMoves = null!;
    [SceneObject(STUCK + "Reshuffle")] readonly RectTransform reshuffle = null!;
    [Injection] readonly StageData stageData = null!;
    /// <summary>
    /// Either event module may be null, which GetCountedItem treats like an event that isn't
    /// running. It asks the butterfly event first, so that one is counted if both run.
    /// </summary>
    [Injection(CanBeNull = true)] readonly ButterflyCollectingEventModule? butterflyCollectEventModule = null;
    [Injection(CanBeNull = true)] readonly CostumeDesignEventModule? costumeDesignEventModule = null;
    [Managed] ItemCountPanel? itemCountPanel;

    public class Initialized : MessageBase;

    /// <summary>Asks for the banners that tell the player that no move is possible.</summary>
    public class DrawStuckCall : MessageBase;

    /// <summary>Sent when the first banner has been shown, so that the pieces can be shuffled.</summary>
    public class DrawStuckEnd : MessageBase;

    public override void OnRegistered()
    {
        canvas.SetActive(true);
        noMoves.SetActive(false);
        reshuffle.SetActive(false);
        HideBanners();
        infoPanel.Setup();
        itemPanel.Setup();
        Canvas.RebuildNow();
        // The pattern matches when something is counted, and names it. For None, itemCountPanel
        // stays null.
        if (GetCountedItem() is not ItemCountPanel.CountType.None and var counted)
        {
            itemCountPanel = new(counted);
            itemCountPanel.Setup();
        }
        new Initialized().Dispatch();
    }

    public override void OnUnregistering()
    {
        infoPanel.Cleanup();
        itemPanel.Cleanup();
        HideBanners();
        canvas.SetActive(false);
    }

    /// <summary>Returns what a running event counts in this stage. Events only count in main stages.</summary>
    ItemCountPanel.CountType GetCountedItem() =>
        stageData.PlayInfo.Kind != StageKind.Main ? ItemCountPanel.CountType.None
        : butterflyCollectEventModule?.IsEventInProgress() == true ? ItemCountPanel.CountType.Butterfly
        : costumeDesignEventModule is { IsEventInProgress: true } ? ItemCountPanel.CountType.PowerUpItem
        : ItemCountPanel.CountType.None;

    /// <summary>Shows that no move is possible, and then turns the banner over to announce the shuffle.</summary>
    [Handler(ChoreScheme.SingleRebootManaged)]
    IEnumerator Handler(DrawStuckCall msg)
    {
        // Registered before a banner shows. The last tween below merely fades reshuffle to alpha
        // 0, so this is what deactivates it at the end.
        yield return AtEnd.GiveBack(() =>
        {
            noMoves.SetActive(false);
            reshuffle.SetActive(false);
        });
        yield return TellThatNothingMoves();

        // (0.5, 0.5) is the middle of the camera's view. Z is then set to 0, so that the effect
        // doesn't keep the depth from the conversion.
        FXPlayer.PlayOneShot("FX/Template/Fx_shuffle_swirl", camera2D.ViewportToWorld(new(0.5f, 0.5f, 0)) with { Z = 0 }, 2, "2DRoot");
        reshuffle.SetActive(true);
        // Both run together for 0.3 seconds: noMoves sinks from 0 to -15 while it flattens, and
        // reshuffle comes down from 15 to 0 while it grows from flat.
        yield return TweenAnimation.Play([
            Move(noMoves, 0.3f, Easing.CircOut, (0, -15), (Vector2.One, flat), (1, 0.5f)),
            Move(reshuffle, 0.3f, Easing.CircIn, (15, 0), (flat, Vector2.One), (1, 1))
        ]);
        noMoves.SetActive(false);
        yield return Nudge(reshuffle, -2, Easing.Linear, Easing.Linear);
        yield return WaitFor.GameSeconds(0.5f);
        yield return TweenAnimation.Play(Move(reshuffle, 0.3f, Easing.QuadOut, (0, -1), (Vector2.One, new(0.7f)), (1, 0)));
    }

    /// <summary>
    /// Takes about 1.55 seconds: 0.5 of waiting, 0.15 and 0.2 for the two moves, 0.2 for the nudge
    /// and 0.5 to read the banner.
    /// </summary>
    IEnumerator TellThatNothingMoves()
    {
        // The board waits for this.
        yield return AtEnd.GoOn(() => drawStuckEnd.Dispatch());
        yield return WaitFor.GameSeconds(0.5f);
        SoundModule.PlaySound("NoMoreMoves_jingle");
        noMoves.SetActive(true);
        yield return TweenAnimation.Play(Move(noMoves, 0.15f, Easing.QuadIn, (5, 20), (new(0.5f, 0), new(0.7f, 0.3f)), (0, 0.8f)));
        // Starts at height 20 and width 0.7, where the tween before it stopped, so these values
        // must change in pairs.
        yield return TweenAnimation.Play(Move(noMoves, 0.2f, Easing.QuadOut, (20, 0), (new(0.7f, 0.4f), Vector2.One), (0.9f, 1)));
        yield return Nudge(noMoves, 2, Easing.QuadOut, Easing.QuadIn);
        yield return WaitFor.GameSeconds(0.5f);
    }

    /// <summary>Moves a banner slightly aside and back, as if it had just landed.</summary>
    static IEnumerator Nudge(RectTransform banner, float way, Func<float, float> there, Func<float, float> back)
    {
        // The same amount on both axes makes the push diagonal. Both tweens count from zero, so
        // the banner must already rest there, as it does after a Move that ends at height 0.
        var aside = new Vector3(way, way, 0);
        yield return TweenAnimation.Play(Shift(banner, Vector3.Zero, aside, there));
        yield return TweenAnimation.Play(Shift(banner, aside, Vector3.Zero, back));
    }

    static TweenAnimation.Data Shift(RectTransform banner, Vector3 from, Vector3 to, Func<float, float> easing) => new()
    {
        AnimType = TweenAnimation.AnimationType.Position,
        RectTr = banner,
        Duration = 0.1f,
        EasingFunc = easing,
        PositionFrom = from,
        PositionTo = to
    };

    /// <summary>
    /// Drives height, scale and alpha in one tween, so the banner needs a CanvasGroup. X stays 0.
    /// </summary>
    static TweenAnimation.Data Move(RectTransform banner, float seconds, Func<float, float> easing,
        (float From, float To) height, (Vector2 From, Vector2 To) scale, (float From, float To) alpha) => new()
        {
            AnimType = TweenAnimation.AnimationType.Position | TweenAnimation.AnimationType.Scale | TweenAnimation.AnimationType.Alpha,
            RectTr = banner,
            CanvasGroup = banner.GetComponent<CanvasGroup>(),
            Duration = seconds,
            EasingFunc = easing,
            PositionFrom = new(0, height.From, 0),
            PositionTo = new(0, height.To, 0),
            ScaleFrom = new(scale.From, 1),
            ScaleTo = new(scale.To, 1),
            AlphaFrom = alpha.From,
            AlphaTo = alpha.To
        };
}
