namespace Quorin;

/// <summary>Compares floats with allowance for rounding errors.</summary>
public static class FloatExtMethod
{
    /// <summary>Whether the two values are equal to about six digits.</summary>
    public static bool Approximately(this float lhs, float rhs) =>
        Math.Abs(rhs - lhs) < Math.Max(0.000001f * Math.Max(Math.Abs(lhs), Math.Abs(rhs)), 8 * float.Epsilon);

    public static bool Approximately(this float lhs, float rhs, float epsilon) =>
        -epsilon < lhs - rhs && lhs - rhs < epsilon;

    /// <summary>Whether the value is zero, or so close to zero that dividing by it is useless.</summary>
    public static bool IsEpsilonRange(this float value) => Math.Abs(value) <= float.Epsilon;

    public static bool IsBadDividingFloat(this float value) => float.IsNaN(value) || value.IsEpsilonRange();

    public static bool IsValid(this float value) => float.IsFinite(value);
}
