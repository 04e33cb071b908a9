namespace Quorin;

/// <summary>Snapping, wrapping counters, fair shares and single bits of integers.</summary>
public static class IntExtMethod
{
    public static bool IsEven(this int n) => (n & 1) == 0;

    /// <summary>Only for numbers from zero up: a negative odd number is neither odd nor even here.</summary>
    public static bool IsOdd(this int n) => n % 2 == 1;

    /// <summary>The largest multiple of <paramref name="snap"/> that is not above the value.</summary>
    public static int SnapLower(this int value, int snap)
    {
        var remainder = value % snap;
        return value - (remainder < 0 ? remainder + snap : remainder);
    }

    /// <summary>The smallest multiple of <paramref name="snap"/> that is not below the value.</summary>
    public static int SnapUpper(this int value, int snap)
    {
        var remainder = value % snap;
        return value - (remainder > 0 ? remainder - snap : remainder);
    }

    public static int BiggerHalf(this int value) => value / 2 + value % 2;

    /// <summary>Counts 0 to max - 1 and starts again; -1 when there is nothing to count.</summary>
    public static int RotateInc(this int value, int max) => max < 1 ? -1 : (value + 1) % max;

    public static int RotateDec(this int value, int max) => max < 1 ? -1 : (value + max - 1) % max;

    /// <summary>Share <paramref name="i"/> of a total split into <paramref name="n"/> nearly equal parts, larger ones first.</summary>
    public static int Distribute(this int total, int n, int i) => total / n + (i < total % n ? 1 : 0);

    public static int BitSet(this int value, int pos) => value | (1 << pos);

    public static int BitReset(this int value, int pos) => value & ~(1 << pos);

    public static int BitToggle(this int value, int pos) => value ^ (1 << pos);

    public static bool IsBitSet(this int value, int pos) => (value & (1 << pos)) != 0;

    public static int CountLeadingZeroes(this int n) => BitOperations.LeadingZeroCount((uint)n);
}
