namespace Quorin;

/// <summary>Comparisons for sorting numbers up or down.</summary>
public static class ComparisonEx
{
    /// <summary>Turns a difference into a comparison result: -1, 0 or 1. NaN gives 0.</summary>
    public static int From(float f) => f < 0 ? -1 : f > 0 ? 1 : 0;

    /// <summary>Compares for ascending order; a difference too large for an int keeps its sign.</summary>
    public static int Ascending(int l, int r) => (int)Math.Clamp((long)l - r, int.MinValue, int.MaxValue);

    /// <inheritdoc cref="Ascending(int, int)"/>
    public static int Descending(int l, int r) => Ascending(r, l);

    public static int Ascending(float l, float r) => From(l - r);

    public static int Descending(float l, float r) => From(r - l);
}
