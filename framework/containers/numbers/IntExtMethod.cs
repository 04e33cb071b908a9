namespace Quorin;

/// <summary>Rounding to multiples, counting in circles, even distribution and single bits of integers.</summary>
public static class IntExtMethod
{
    public static bool IsEven(this int n) => (n & 1) == 0;

    /// <summary>Whether a number from zero up is odd. Always false for negative numbers.</summary>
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

    /// <summary>Adds one and starts again at 0 when <paramref name="max"/> is reached; -1 when that is below 1.</summary>
    public static int RotateInc(this int value, int max) => max < 1 ? -1 : (value + 1) % max;

    public static int RotateDec(this int value, int max) => max < 1 ? -1 : (value + max - 1) % max;

    /// <summary>Part <paramref name="i"/> of a total split into <paramref name="n"/> nearly equal parts, larger ones first.</summary>
    public static int Distribute(this int total, int n, int i) => total / n + (i < total % n ? 1 : 0);

    public static int BitSet(this int value, int pos) => value | (1 << pos);

    public static int BitReset(this int value, int pos) => value & ~(1 << pos);

    public static int BitToggle(this int value, int pos) => value ^ (1 << pos);

    public static bool IsBitSet(this int value, int pos) => (value & (1 << pos)) != 0;

    public static int CountLeadingZeroes(this int n) => BitOperations.LeadingZeroCount((uint)n);
}
