/*
 * Compares ticks only; times of different Kind are not converted first.
 */
namespace Quorin;

public static class DateTimeEx
{
    public static DateTime Max(DateTime lhs, DateTime rhs) => lhs < rhs ? rhs : lhs;

    public static DateTime Min(DateTime lhs, DateTime rhs) => lhs < rhs ? lhs : rhs;
}
