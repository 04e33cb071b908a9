namespace Quorin;

/// <summary>Clamping, proportional mapping and counting of arrangements.</summary>
public static class Number
{
    const float EulerMinusOne = 1.7182817f;

    /// <summary>Mind the order: lower end, value, upper end. The upper end wins when the two are crossed.</summary>
    public static int Clamp(int min, int value, int max) => Math.Min(Math.Max(min, value), max);

    public static float Clamp(float min, float value, float max) => Math.Min(Math.Max(min, value), max);

    /// <summary>Rule of three: as <paramref name="a"/> is to <paramref name="b"/>, so is <paramref name="c"/> to the result.</summary>
    public static float Proportion(float a, float b, float c) => b * c / a;

    /// <summary>Maps <paramref name="t"/> from [a, b] onto [c, d], also beyond the ends.</summary>
    public static float Proportion(float a, float t, float b, float c, float d) => (t - a) * (d - c) / (b - a) + c;

    public static double Proportion(double a, double t, double b, double c, double d) => (t - a) * (d - c) / (b - a) + c;

    /// <summary>Bends a linear 0 to 1 into an exponential curve from <paramref name="min"/> to <paramref name="max"/>.</summary>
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

    /// <summary>Ordered choices of <paramref name="r"/> out of <paramref name="n"/>.</summary>
    public static long Permutation(long n, long r)
    {
        var result = 1L;
        for (var i = 0L; i < r; i++)
            result *= n - i;
        return result;
    }

    /// <summary>Choices of <paramref name="r"/> out of <paramref name="n"/> whatever their order.</summary>
    public static long Combination(long n, long r) => r <= 0 ? 1 : Permutation(n, r) / Factorial(r);
}
