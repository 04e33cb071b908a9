namespace Quorin;

/// <summary>Comparisons for sorting numbers in either direction.</summary>
public static class ComparisonEx
{
    /// <summary>The sign of a difference; 0 when it is no number.</summary>
    public static int From(float f) => f < 0 ? -1 : f > 0 ? 1 : 0;

    /// <summary>The difference; one that is too large for a number keeps its sign.</summary>
    public static int Ascending(int l, int r) => (int)Math.Clamp((long)l - r, int.MinValue, int.MaxValue);

    /// <inheritdoc cref="Ascending(int, int)"/>
    public static int Descending(int l, int r) => Ascending(r, l);

    public static int Ascending(float l, float r) => From(l - r);

    public static int Descending(float l, float r) => From(r - l);
}
