using System.Collections;

namespace Workbench;

/// <summary>
/// Measures the seconds of a play. They slow down with the game when frames get long, so that each step gets as much of the game on a busy
/// machine as on a fast one.
/// </summary>
static class PlayClock
{
    /// <summary>The most seconds that count in one frame, as in the game.</summary>
    const float LONGEST_FRAME = 0.1f;

    public static float Now { get; private set; }

    public static void Tick() => Now += Math.Min(Time.UnscaledDelta, LONGEST_FRAME);

    public static IEnumerator Wait(float seconds)
    {
        for (var end = Now + seconds; Now < end;) yield return null;
    }
}
