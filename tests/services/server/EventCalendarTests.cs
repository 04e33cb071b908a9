/*
 * Checks the rows of EventCalendar in two ways: by rules that must hold on each day of 41 years in
 * three time zones, and by exact ids at chosen times. The rows are made from a UTC time and a
 * stage, but whether one is on is asked with the player's clock time, so both tests pass the two
 * separately.
 */
namespace Services.Tests;

public class EventCalendarTests : ServedAccounts
{
    static readonly string[] regular = ["MagicBoxEvent", "ButterflyCollectingEvent", "tailorClassEvent", "CostumeDesignEvent", "NonstopEvent"];

    [Theory]
    [InlineData("Europe/Berlin")]
    [InlineData("Pacific/Kiritimati")]
    [InlineData("Pacific/Pago_Pago")]
    public void Its_promises_hold_on_every_day(string zoneName)
    {
        // At 03:30 UTC it is 17:30 in Kiritimati and still the day before in Pago Pago. Berlin has
        // 04:30 in winter and 05:30 in summer, on either side of 05:00, when the events change in
        // the test below.
        var zone = TimeZoneInfo.FindSystemTimeZoneById(zoneName);
        for (var utc = new DateTime(2020, 1, 1, 3, 30, 0, DateTimeKind.Utc); utc.Year <= 2060; utc = utc.AddDays(1))
        {
            var rows = EventCalendar.Rows(utc, stage: 30).ToList();
            var now = TimeZoneInfo.ConvertTimeFromUtc(utc, zone).ToClockTime();
            Assert.Equal(rows.Count, rows.DistinctBy(row => row.Id).Count());
            Assert.Equal(rows.Count, rows.DistinctBy(row => row.Begin.Date).Count());
            Assert.InRange(TypesAt(now).Count(regular.Contains), 1, 2);
            Assert.Equal(4, TypesAt(now).Count(type => type == "SpecialCostumeEvent"));

            // A player who reaches the first stage with events meets one of them, not all that are on.
            var first = EventCalendar.Rows(utc, stage: 25).Where(row => row.IsBetweenPeriodFromClock(now));
            Assert.Single(first, row => regular.Contains(row.Type));

            // All kinds come within a week, from today and also in a game that stays open long after this login.
            foreach (var start in (int[])[0, 19])
                Assert.Equal(7, Enumerable.Range(start, 7).SelectMany(day => TypesAt(now.AddDays(day))).Distinct().Count());

            IEnumerable<string?> TypesAt(DateTime time) => rows.Where(row => row.IsBetweenPeriodFromClock(time)).Select(row => row.Type);
        }
    }

    /// <summary>
    /// One minute before 05:00 on 1 January the events of December are still on. The butterfly
    /// rounds of 24 December and 11 January are 18 days apart.
    /// </summary>
    [Theory]
    [InlineData("2024-01-01 05:00", "magicBox_20240101")]
    [InlineData("2024-01-01 04:59", "design_20231228 studio_20231229")]
    [InlineData("2023-12-26 12:00", "butterfly_20231224 seasonShop_20231225 tailorClassEvent023")]
    [InlineData("2024-01-13 12:00", "butterfly_20240111 seasonShop_20240112 tailorClassEvent021")]
    public void Rounds_count_from_their_first_day_in_both_directions(string time, string expected)
    {
        var now = DateTime.Parse(time, System.Globalization.CultureInfo.InvariantCulture);
        var rows = EventCalendar.Rows(now, stage: 30).Where(row => row.ArgsForClient == null && row.IsBetweenPeriodFromClock(now));
        Assert.Equal(expected, string.Join(' ', rows.Select(row => row.Id)));
    }
}
