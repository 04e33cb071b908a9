using System.Collections;

namespace Varnok;

/// <summary>
/// The curtains: each is a material on one picture that fills the screen. It only draws; <see cref="TransitionManager"/> knows when
/// to cover the screen and what else belongs to it.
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

    /// <summary>Covered, and about to uncover again.</summary>
    public class Switched : TransitionMessageBase;

    /// <summary>Not sent for a transition that another one cut off.</summary>
    public class Ended : TransitionMessageBase;

    /// <summary>A tap on the covered screen.</summary>
    public class ForegroundClicked : MessageBase;

    /// <summary>None while nothing moves.</summary>
    public TransitionType Type { get; private set; }
    public TransitionDirection Direction { get; private set; }
    public TransitionState State { get; private set; }
    public bool IsInTransit => Type != TransitionType.None;

    // Points of the screen have their origin in its middle; its corners are at 1 and -1. All of these are false while there is no such module.
    public static bool Focus(TransitionDirection direction, float time, Vector2 pos) => Run(module => module.DoFocus(direction, pos, time));
    public static bool FocusOut(float time) => Focus(TransitionDirection.Out, time, Vector2.Zero);
    public static bool FocusIn(float time) => Focus(TransitionDirection.In, time, Vector2.Zero);

    /// <summary>Points at something: the curtain lets some light through and stays open there.</summary>
    /// <param name="multiply">Stretches the opening.</param>
    public static bool TutorialFocus(TransitionDirection direction, float time, Vector2 pos, float minAlpha, float minRadius, Vector2 multiply) =>
        Run(module => module.DoTutorialFocus(direction, pos, time, minAlpha, minRadius, multiply));

    public static bool Point(TransitionDirection direction, float time, Vector2 pos) => Run(module => module.DoPoint(direction, pos, time));
    public static bool Fade(TransitionDirection direction, float time, Color color) => Run(module => module.DoFade(direction, color, time));
    public static bool FadeOut(float time) => Fade(TransitionDirection.Out, time, Color.Black);
    public static bool FadeIn(float time) => Fade(TransitionDirection.In, time, Color.Black);
    public static bool PatternSwipe(TransitionDirection direction, float time) => Run(module => module.DoPatternSwipe(direction, time));
    public static bool Stop() => Run(module => module.Cancel());

    public override void OnRegistered()
    {
        Type = TransitionType.None;
        (Direction, State) = (TransitionDirection.In, TransitionState.In);
        canvasTr.SetActive(false);
    }

    public override void OnUnregistering() => TransitionManager.Forget();

    /// <summary>Nobody is told, and <see cref="State"/> stays until the next one ends.</summary>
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
        Send(startedMsg);
        State = TransitionState.On;
        if (Direction == TransitionDirection.OutIn)
        {
            yield return Leg(duration / 2, false);
            Send(switchedMsg);
            yield return Leg(duration / 2, true);
        }
        else yield return Leg(duration, Direction == TransitionDirection.In);
        Type = TransitionType.None;
        // Whoever hears the end may start the next one.
        transitChore = null;
        Send(endedMsg);
    }

    void Send(TransitionMessageBase msg)
    {
        (msg.Transition, msg.Direction, msg.State) = (Type, Direction, State);
        msg.Dispatch();
    }

    static bool Run(Action<TransitionModule> action)
    {
        if (GameSystem.FindModule<TransitionModule>() is not { } module) return false;
        action(module);
        return true;
    }
}
