namespace Engine;

/// <summary>Turns a running time, which goes on past the end, into a time within the clip.</summary>
internal static class ClipClock
{
    /// <param name="time">In lengths of the clip.</param>
    public static float Place(float time, float length, bool loops) =>
        (loops ? time - MathF.Floor(time) : Math.Clamp(time, 0, 1)) * length;
}
