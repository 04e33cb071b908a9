namespace Quorin;

/// <summary>Comparison of doubles that allows for rounding.</summary>
public static class DoubleExtMethod
{
    public static bool EqualWithinError(this double lhs, double rhs, double error) =>
        -error < lhs - rhs && lhs - rhs < error;
}
