namespace Quorin;

/// <summary>Rounds halves away from zero, so that 0.5 becomes 1 and 2.5 becomes 3; the platform's default rounds them to even.</summary>
public static class MathfEx
{
    public static int RoundToInt(float x) => (int)Round(x);

    public static float Round(float x) => MathF.Round(x, MidpointRounding.AwayFromZero);

    public static float Distance(float a, float b) => Math.Abs(a - b);

    public static bool IsInt(float x) => x.Approximately(MathF.Round(x));
}
