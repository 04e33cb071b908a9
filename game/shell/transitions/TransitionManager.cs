using System.Collections;

namespace Varnok;

/// <summary>
/// Covers the screen while something behind it changes, and uncovers it again: <c>yield return TransitionManager.TransitionOn(...)</c>,
/// make the change, then <see cref="TransitionOff"/>. <see cref="PlayTransition"/> does all of it in one call.
/// </summary>
public static partial class TransitionManager
{
    /// <summary>The usual number of seconds for which <see cref="PlayTransition"/> keeps the screen covered.</summary>
    public const float DEFAULT_WAIT_DURATION = 0.2f;

    const float FLOAT_TOLELANCE = 0.00001f;
    const float INPUT_BLOCK_WAIT = 0.1f;

    static bool inputBlockActivated;

    /// <summary>True while the screen is covered or being covered.</summary>
    public static bool OnTransition { get; private set; }

    /// <summary>The type of transition that has covered the screen.</summary>
    public static TransitionType OnTransitionType { get; private set; }

    /// <summary>The game time at which the screen was fully covered; 0 until then.</summary>
    public static float DarkStartTime { get; private set; }

    /// <summary>Returns for how many seconds the screen has been fully covered.</summary>
    public static float GetDarkElapsedTime() => !OnTransition || MathF.Abs(DarkStartTime) < FLOAT_TOLELANCE ? 0 : Time.Now - DarkStartTime;

    public static IEnumerator TransitionOn(TransitionType type, bool fadeBGM)
    {
        (OnTransition, OnTransitionType) = (true, type);
        DarkStartTime = 0;
        var time = DurationOf(type);
        var isMoving = Begin(type, TransitionDirection.Out);
        if (fadeBGM) SoundModule.StopBGM(time);
        if (isMoving) yield return WaitFor.Message<TransitionModule.Ended>();
        yield return WaitFor.Update();
        DarkStartTime = Time.Now;
    }

    public static IEnumerator TransitionOnWithNotice(string notice, TransitionType type, bool fadeBGM)
    {
        yield return TransitionOn(type, fadeBGM);
        TransitionModule.ShowNotice(notice);
        yield return WaitFor.Update();
    }

    /// <summary>Covers the screen and shows the waiting icons until <see cref="TransitionOff"/>.</summary>
    public static IEnumerator TransitionOnWithInputBlock(string? message, TransitionType type, bool fadeBGM)
    {
        yield return TransitionOn(type, fadeBGM);
        InputBlockModule.Block(message, InputBlockModule.Style.Waiting, false);
        inputBlockActivated = true;
        yield return WaitFor.Seconds(INPUT_BLOCK_WAIT);
    }

    /// <summary>Starts to uncover the screen, with the type of transition that has covered it.</summary>
    public static void TransitionOff()
    {
        if (inputBlockActivated) InputBlockModule.Allow(false);
        Begin(OnTransitionType == TransitionType.None ? TransitionType.Focus : OnTransitionType, TransitionDirection.In);
        Forget();
    }

    public static IEnumerator TransitionOffWithWaiting()
    {
        TransitionOff();
        if (GameSystem.FindModule<TransitionModule>() is { IsInTransit: true }) yield return WaitFor.Message<TransitionModule.Ended>();
    }

    /// <summary>Covers the screen if necessary, calls the action, waits and uncovers the screen.</summary>
    public static IEnumerator PlayTransition(TransitionType type, Action? action, bool waitTransitionOff, float waitDuration)
    {
        if (!OnTransition) yield return TransitionOn(type, false);
        action?.Invoke();
        yield return WaitFor.GameSeconds(waitDuration);
        yield return End(waitTransitionOff);
    }

    /// <summary>Covers the screen if necessary, calls the action, and uncovers the screen after the next message of type T.</summary>
    public static IEnumerator PlayTransition<T>(TransitionType type, Action? action, bool waitTransitionOff) where T : MessageBase
    {
        if (!OnTransition) yield return TransitionOn(type, false);
        var message = WaitFor.Message<T>();
        action?.Invoke();
        yield return message;
        yield return End(waitTransitionOff);
    }

    public static IEnumerator PlayTransitionWithNotice(string notice, TransitionType type, bool waitTransitionOff, float waitDuration)
    {
        if (!OnTransition) yield return TransitionOn(type, false);
        yield return PlayNotice(notice, waitDuration);
        yield return End(waitTransitionOff);
    }

    /// <summary>Shows a text on the covered screen for some seconds; does nothing when the screen isn't covered.</summary>
    public static IEnumerator PlayNotice(string notice, float waitDuration)
    {
        if (!OnTransition) yield break;
        TransitionModule.ShowNotice(notice);
        yield return AtEnd.GiveBack(() => TransitionModule.HideNotice());
        yield return WaitFor.GameSeconds(waitDuration);
    }

    /// <summary>Marks the screen as uncovered.</summary>
    internal static void Forget() => (OnTransition, OnTransitionType, DarkStartTime, inputBlockActivated) = (false, TransitionType.None, 0, false);

    static IEnumerator End(bool waits)
    {
        if (waits) yield return TransitionOffWithWaiting();
        else TransitionOff();
    }

    static float DurationOf(TransitionType type) => type switch
    {
        TransitionType.None => 0,
        TransitionType.PatternSwipe => TransitionOptions.PatternSwipeTime,
        _ => TransitionOptions.FocusCurtainTime
    };

    /// <summary>Starts a transition. Returns false when none starts, so that callers don't wait for its end.</summary>
    static bool Begin(TransitionType type, TransitionDirection direction) => type switch
    {
        TransitionType.Fade => TransitionModule.Fade(direction, DurationOf(type), Color.Black),
        TransitionType.Focus => TransitionModule.Focus(direction, DurationOf(type), Vector2.Zero),
        TransitionType.Point => TransitionModule.Point(direction, DurationOf(type), Vector2.Zero),
        TransitionType.PatternSwipe => TransitionModule.PatternSwipe(direction, DurationOf(type)),
        _ => false
    };
}
