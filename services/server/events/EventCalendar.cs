using Varnok.Protocol;

namespace Services;

/// <summary>
/// Says which event runs when. Events take turns in rounds of nine days that repeat by themselves, so nobody has to look after them.
/// All times are those of the player's own clock.
/// </summary>
public static class EventCalendar
{
    /// <summary>The switch in the configuration that empties the calendar of the server inside the game.</summary>
    public const string NO_EVENTS = "NoEvents";

    /// <summary>The variable in the configuration that limits the calendar to some types of events, separated by commas.</summary>
    public const string ONLY_EVENTS = "OnlyEvents";
    public const int ROUND_DAYS = 9;

    /// <summary>
    /// The stage from which on the second wave of events is sent. The client lets regular events begin from stage 23 on, or from 26 on the
    /// account's first day. Without this limit, all current ones would begin at the same moment.
    /// </summary>
    const int SECOND_WAVE_STAGE = 26;

    // Far enough back for any time zone, and far enough ahead for a game that is left running.
    const int DAYS_BACK = 2, DAYS_AHEAD = 27;

    static readonly DateTime firstRound = new(2024, 1, 1, 5, 0, 0);
    static readonly DateTime longAgo = new(2000, 1, 1, 5, 0, 0), farAhead = new(2200, 1, 1, 5, 0, 0);

    /// <summary>How many stages must be won for each special costume.</summary>
    static readonly int[] specialCostumeWins = [12, 15, 15, 18];

    static readonly Turn[] turns =
    [
        new("MagicBoxEvent", From: 0, To: 3, Dated("magicBox")),
        new("ButterflyCollectingEvent", From: 1, To: 5, Dated("butterfly"), SECOND_WAVE_STAGE),
        new("Halloween2019", From: 2, To: 8, Dated("seasonShop")),
        new("tailorClassEvent", From: 3, To: 6, (round, _) => $"tailorClassEvent02{round & 3}"),
        new("CostumeDesignEvent", From: 5, To: 9, Dated("design"), SECOND_WAVE_STAGE),
        new("NonstopEvent", From: 6, To: 9, Dated("studio")),
    ];

    /// <param name="From">The day of the round on which the event begins.</param>
    /// <param name="Id">Makes the event's id from the number of the round and the time of its begin.</param>
    sealed record Turn(string Type, int From, int To, Func<int, DateTime, string> Id, int FromStage = 0);

    /// <summary>The events that the client is told of.</summary>
    /// <param name="stage">The player's next main stage.</param>
    public static IEnumerable<EventInfoRowV2> Rows(DateTime utcNow, int stage)
    {
        var (from, to) = (utcNow.AddDays(-DAYS_BACK), utcNow.AddDays(DAYS_AHEAD));
        for (var round = RoundAt(from); round <= RoundAt(to); round++)
            foreach (var turn in turns.Where(turn => stage >= turn.FromStage))
            {
                var begin = firstRound.AddDays(round * ROUND_DAYS + turn.From);
                var end = begin.AddDays(turn.To - turn.From);
                if (end > from && begin <= to) yield return Row(turn.Id(round, begin), turn.Type, begin, end);
            }

        // These events are always on: each player gets a week of their own for one after the other.
        foreach (var (index, wins) in specialCostumeWins.Index())
            yield return Row($"specialCostume{index + 1}", "SpecialCostumeEvent", longAgo.AddDays(index), farAhead, $"period=7,stageClear={wins}");
    }

    static int RoundAt(DateTime time) => (int)Math.Floor((time - firstRound).TotalDays / ROUND_DAYS);

    static Func<int, DateTime, string> Dated(string name) => (_, begin) => $"{name}_{begin:yyyyMMdd}";

    static EventInfoRowV2 Row(string id, string type, DateTime begin, DateTime end, string? args = null) =>
        new() { Id = id, Type = type, Begin = begin, End = end, Active = true, IsClockTime = true, ArgsForClient = args };
}
