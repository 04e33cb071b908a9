using System.Globalization;

namespace Quorin;

/// <summary>Finds starts and ends of days and weeks. A "clock time" has no time zone: its kind is neither local nor universal.</summary>
public static class DateTimeExtMethod
{
    public static DateTime ToClockTime(this DateTime dt) => DateTime.SpecifyKind(dt, DateTimeKind.Unspecified);

    public static bool IsClockTime(this DateTime dt) => dt.Kind == DateTimeKind.Unspecified;

    public static DateTime StartOfDay(this DateTime dt) => dt.Date;

    /// <summary>The last instant of the day, one tick before midnight.</summary>
    public static DateTime EndOfDay(this DateTime dt) => dt.Date.AddDays(1).AddTicks(-1);

    public static DateTime StartOfWeek(this DateTime dt, DayOfWeek startDayOfWeek) =>
        dt.Date.AddDays(-((dt.DayOfWeek - startDayOfWeek + 7) % 7));

    public static DateTime EndOfWeek(this DateTime dt, DayOfWeek startDayOfWeek) =>
        dt.StartOfWeek(startDayOfWeek).AddDays(7).AddTicks(-1);

    public static string ToStringWithInvariant(this DateTime dt) => dt.ToString(CultureInfo.InvariantCulture);

    public static string ToStringWithInvariant(this DateTime dt, string format) =>
        dt.ToString(format, CultureInfo.InvariantCulture);
}
