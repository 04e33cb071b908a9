namespace Quorin;

/// <summary>Clamping, mapping between ranges, and combinatorics.</summary>
public static class Number
{
    const float EulerMinusOne = 1.7182817f;

    /// <summary>Limits a value. Mind the order: minimum, value, maximum. The maximum wins if it is the smaller one.</summary>
    public static int Clamp(int min, int value, int max) => Math.Min(Math.Max(min, value), max);

    public static float Clamp(float min, float value, float max) => Math.Min(Math.Max(min, value), max);

    /// <summary>Solves a : b = <paramref name="c"/> : x for x.</summary>
    public static float Proportion(float a, float b, float c) => b * c / a;

    /// <summary>Maps <paramref name="t"/> from the range a to b onto the range c to d, without clamping.</summary>
    public static float Proportion(float a, float t, float b, float c, float d) => (t - a) * (d - c) / (b - a) + c;

    public static double Proportion(double a, double t, double b, double c, double d) => (t - a) * (d - c) / (b - a) + c;

    /// <summary>Maps 0 to 1 onto an exponential curve from <paramref name="min"/> to <paramref name="max"/>.</summary>
    public static float LinearToExponential(float min, float max, float linear) =>
        (float)((max - min) / EulerMinusOne * (Math.Exp(linear) - 1) + min);

    public static float ExponentialToLinear(float min, float max, float exponential) =>
        (float)Math.Log((exponential - min) * EulerMinusOne / (max - min) + 1);

    public static float Lerp(float a, float b, float t) => (b - a) * t + a;

    public static long Factorial(long n)
    {
        var result = 1L;
        for (var i = 2L; i <= n; i++)
            result *= i;
        return result;
    }

    /// <summary>The number of ordered selections of <paramref name="r"/> out of <paramref name="n"/> elements.</summary>
    public static long Permutation(long n, long r)
    {
        var result = 1L;
        for (var i = 0L; i < r; i++)
            result *= n - i;
        return result;
    }

    /// <summary>The number of selections of <paramref name="r"/> out of <paramref name="n"/> elements, regardless of order.</summary>
    public static long Combination(long n, long r) => r <= 0 ? 1 : Permutation(n, r) / Factorial(r);
}
