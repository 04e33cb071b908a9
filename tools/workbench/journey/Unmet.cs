using Services;

namespace Workbench;

/// <summary>Compares what journeys have met with what the game's tables promise to every player, even to those who never pay.</summary>
[Command("--unmet DIR", "names the events, lessons, regions and offers that none of the journeys with saves below DIR has met")]
static class Unmet
{
    /// <summary>The screen that announces an event, by the event's type in the calendar.</summary>
    static readonly Dictionary<string, string> eventScreens = new()
    {
        ["MagicBoxEvent"] = "MagicBoxDialog",
        ["ButterflyCollectingEvent"] = "ButterflyCollectingEventDialog",
        ["Halloween2019"] = "HalloweenEventDialog_V2",
        ["tailorClassEvent"] = "TailoringClassInfoDialog",
        ["CostumeDesignEvent"] = "MakingCostumeDesignInfoDialog",
        ["NonstopEvent"] = "PhotoStudioInfoDialog",
        ["SpecialCostumeEvent"] = "SpecialCostumeEventDialog",
    };

    /// <param name="Sign">The name in the diary of a player who has met it.</param>
    readonly record struct Promise(string Kind, string Name, string Sign);

    public static int Run(Arguments arguments)
    {
        var folder = arguments.Value("--unmet")!;
        string[] files = Directory.Exists(folder) ? Directory.GetFiles(folder, JourneyDiary.FILE, SearchOption.AllDirectories) : [];
        if (files.Length == 0) throw new UsageException($"No journey has left its diary below {folder}");
        var met = files.SelectMany(file => JourneyDiary.Read(file).Met).ToHashSet();

        using var host = new EngineHost(Launch.HeadlessOptions(arguments));
        if (!GameDB.Reload()) return 1;
        var missed = Promises().Where(promise => !met.Contains(promise.Sign)).ToLookup(promise => promise.Kind, promise => promise.Name);
        foreach (var kind in missed) Console.WriteLine($"{kind.Key} that nobody met: {string.Join(", ", kind)}");
        if (missed.Count == 0) Console.WriteLine($"Between them, {files.Length} journeys have met all that the rows promise.");
        return missed.Count == 0 ? 0 : 1;
    }

    static IEnumerable<Promise> Promises() =>
    [
        .. from type in EventCalendar.Rows(Time.UtcNow, stage: int.MaxValue).Select(row => row.Type!).Distinct()
           select new Promise("Events", type, eventScreens.GetValueOrDefault(type) ?? throw new UsageException($"{nameof(Unmet)}.cs names no screen of {type}")),
        .. from row in GameDB.TutorialGimmickTable.Rows select new Promise("Lessons", row.TutorialGimmick, JourneyDiary.Lesson(row.TutorialGimmick)),
        .. from row in GameDB.RegionTable.Rows select new Promise("Regions", row.Id, row.Maps[0]),
        .. FreeOffers().Select(id => new Promise("Offers", id, JourneyDiary.Offer(id))),
    ];

    /// <summary>The offers that need no purchase, no certain date and no stage beyond the last.</summary>
    static IEnumerable<string> FreeOffers()
    {
        var offers = OfferTable.Load().Rows.Where(row => row.SentFrom == 0 && row.Id != SpecialOfferModule.PACKAGE_90).ToLookup(row => row.UntilDay);
        // Of the limited offers that end on the same day, only a purchase brings the next one.
        return offers.SelectMany(rows => rows.Key == 0 ? rows : rows.Take(1)).Select(row => row.Id);
    }
}
