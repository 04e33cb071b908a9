using System.Collections;

namespace Workbench;

/// <summary>The seconds of a play. They slow down with the game when frames get long, so a busy machine leaves every step as much of the game as a fast one.</summary>
static class PlayClock
{
    /// <summary>More of a frame does not count, as in the game.</summary>
    const float LONGEST_FRAME = 0.1f;

    public static float Now { get; private set; }

    public static void Tick() => Now += Math.Min(Time.UnscaledDelta, LONGEST_FRAME);

    public static IEnumerator Wait(float seconds)
    {
        for (var end = Now + seconds; Now < end;) yield return null;
    }
}
