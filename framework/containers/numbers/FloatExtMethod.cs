namespace Quorin;

/// <summary>Comparisons of floats that allow for rounding.</summary>
public static class FloatExtMethod
{
    /// <summary>Equal within about a millionth of the larger value.</summary>
    public static bool Approximately(this float lhs, float rhs) =>
        Math.Abs(rhs - lhs) < Math.Max(0.000001f * Math.Max(Math.Abs(lhs), Math.Abs(rhs)), 8 * float.Epsilon);

    public static bool Approximately(this float lhs, float rhs, float epsilon) =>
        -epsilon < lhs - rhs && lhs - rhs < epsilon;

    /// <summary>Zero, or as good as zero.</summary>
    public static bool IsEpsilonRange(this float value) => Math.Abs(value) <= float.Epsilon;

    public static bool IsBadDividingFloat(this float value) => float.IsNaN(value) || value.IsEpsilonRange();

    public static bool IsValid(this float value) => float.IsFinite(value);
}
