using System.Collections;

namespace Varnok;

/// <summary>
/// Draws the transitions, each with a material on a picture that fills the screen. Most code uses <see cref="TransitionManager"/>,
/// which also handles music, texts and waiting.
/// </summary>
public partial class TransitionModule : Module
{
    readonly Started startedMsg = new();
    readonly Switched switchedMsg = new();
    readonly Ended endedMsg = new();

    [SceneObject("UIRoot/TransitionCanvas")] readonly RectTransform canvasTr = null!;
    [SceneObject("UIRoot/TransitionCanvas/FullScreenImage")] readonly Image fsImage = null!;
    [Managed] Chore? transitChore;

    public class TransitionMessageBase : MessageBase
    {
        public TransitionType Transition;
        public TransitionDirection Direction;
        public TransitionState State;
    }

    public class Started : TransitionMessageBase;

    /// <summary>Sent when the screen is covered and is about to be uncovered again.</summary>
    public class Switched : TransitionMessageBase;

    /// <summary>Sent at the end of a transition, but not when another one has replaced it.</summary>
    public class Ended : TransitionMessageBase;

    /// <summary>Sent when the player taps the covered screen.</summary>
    public class ForegroundClicked : MessageBase;

    /// <summary>The running transition; None when there is none.</summary>
    public TransitionType Type { get; private set; }
    public TransitionDirection Direction { get; private set; }
    public TransitionState State { get; private set; }
    public bool IsInTransit => Type != TransitionType.None;

    // Positions are relative to the middle of the screen, whose corners are at 1 and -1. The methods that move a curtain return false when
    // it doesn't move, so that nobody waits for its end.
    public static bool Focus(TransitionDirection direction, float time, Vector2 pos) => Move(module => module.DoFocus(direction, pos, time));
    public static bool FocusOut(float time) => Focus(TransitionDirection.Out, time, Vector2.Zero);
    public static bool FocusIn(float time) => Focus(TransitionDirection.In, time, Vector2.Zero);

    /// <summary>Darkens the screen around a point, to which the tutorial directs the player.</summary>
    /// <param name="multiply">Factors for the width and height of the bright area.</param>
    public static bool TutorialFocus(TransitionDirection direction, float time, Vector2 pos, float minAlpha, float minRadius, Vector2 multiply) =>
        Move(module => module.DoTutorialFocus(direction, pos, time, minAlpha, minRadius, multiply));

    /// <summary>Moves the bright area at once, for a window that has changed.</summary>
    public static bool MoveFocus(Vector2 pos, float minRadius) => Run(module => module.DoMoveFocus(pos, minRadius));

    public static bool Point(TransitionDirection direction, float time, Vector2 pos) => Move(module => module.DoPoint(direction, pos, time));
    public static bool Fade(TransitionDirection direction, float time, Color color) => Move(module => module.DoFade(direction, color, time));
    public static bool FadeOut(float time) => Fade(TransitionDirection.Out, time, Color.Black);
    public static bool FadeIn(float time) => Fade(TransitionDirection.In, time, Color.Black);
    public static bool PatternSwipe(TransitionDirection direction, float time) => Move(module => module.DoPatternSwipe(direction, time));
    public static bool Stop() => Run(module => module.Cancel());

    public override void OnRegistered()
    {
        Type = TransitionType.None;
        (Direction, State) = (TransitionDirection.In, TransitionState.In);
        canvasTr.SetActive(false);
        // The first curtain is a circle; the others are prepared behind it.
        Graphics.Prepare(focusMat);
    }

    public override void OnUnregistering() => TransitionManager.Forget();

    /// <summary>Stops the transition without a message. <see cref="State"/> keeps its value until the next transition ends.</summary>
    public void Cancel()
    {
        transitChore?.Cancel();
        transitChore = null;
        Type = TransitionType.None;
        canvasTr.SetActive(false);
    }

    void Begin(TransitionType type, TransitionDirection direction, float time)
    {
        Cancel();
        (Type, Direction) = (type, direction);
        transitChore = Chore.Create(DirectionControlChore, time);
        transitChore.Execute();
    }

    IEnumerator DirectionControlChore(float duration)
    {
        yield return AtEnd.GoOn(End);
        Send(startedMsg);
        if (Direction == TransitionDirection.OutIn)
        {
            yield return Leg(duration / 2, false);
            State = TransitionState.Out;
            Send(switchedMsg);
            yield return Leg(duration / 2, true);
        }
        else yield return Leg(duration, Direction == TransitionDirection.In);
    }

    void End()
    {
        State = Direction == TransitionDirection.Out ? TransitionState.Out : TransitionState.In;
        if (State == TransitionState.In) canvasTr.SetActive(false);
        Type = TransitionType.None;
        // A handler of the message may start the next transition.
        transitChore = null;
        Send(endedMsg);
    }

    void Send(TransitionMessageBase msg)
    {
        (msg.Transition, msg.Direction, msg.State) = (Type, Direction, State);
        msg.Dispatch();
    }

    static bool Move(Action<TransitionModule> action) => Run(action) && GameSystem.FindModule<TransitionModule>()!.IsInTransit;

    static bool Run(Action<TransitionModule> action)
    {
        if (GameSystem.FindModule<TransitionModule>() is not { } module) return false;
        action(module);
        return true;
    }
}
