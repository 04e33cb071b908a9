namespace Quorin;

/// <summary>Rounding with halves away from zero, unlike the platform's default.</summary>
public static class MathfEx
{
    public static int RoundToInt(float x) => (int)Round(x);

    public static float Round(float x) => MathF.Round(x, MidpointRounding.AwayFromZero);

    public static float Distance(float a, float b) => Math.Abs(a - b);

    public static bool IsInt(float x) => x.Approximately(MathF.Round(x));
}
