/*
 * Compares doubles within a tolerance; a difference equal to error, or a NaN, gives false.
 */
namespace Quorin;

public static class DoubleExtMethod
{
    public static bool EqualWithinError(this double lhs, double rhs, double error) =>
        -error < lhs - rhs && lhs - rhs < error;
}
