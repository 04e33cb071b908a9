namespace Workbench;

/// <summary>Steps of play scripts that lead straight to the rewards of events.</summary>
static class EventSteps
{
    static readonly Dictionary<string, Action<int>> counters = new()
    {
        ["design-pieces"] = count => GameSystem.FindModule<CostumeDesignEventModule>()!.SetRemainUsedBombCount(count),
        ["season-costumes"] = count => GameSystem.FindModule<WardrobeModule>()!
            .Collect([.. SeasonCatalogue.EVENT_ITEMS.Values.TakeLast(count).SelectMany(bundle => bundle.Items)], checkSeen: true),
        ["special-wins"] = count => GameSystem.FindModule<SpecialCostumeEventModule>()!.StageClearCount = count,
        ["tailor-wins"] = count => GameSystem.FindModule<TailorClassEventModule>()!.TailorClassWinCount = count,
    };

    /// <summary>"event tailor-wins 5": sets a counter of a running event. "season-costumes" gives the season shop's last ones.</summary>
    [PlayStep("event")]
    static PlayAction Event(PlayLine line) =>
        line.Words is [var name, var number] && counters.TryGetValue(name, out var set) && int.TryParse(number, out var count)
            ? _ => PlayRoutine.Once(() =>
            {
                set(count);
                StorageModule.SaveNow<StashStorage>();
            })
            : throw line.Wants($"one of {string.Join(", ", counters.Keys)}, and a number");

    /// <summary>"sale masks" or "sale clover": opens a sale of three bundles, which the game itself never shows.</summary>
    [PlayStep("sale")]
    static PlayAction Sale(PlayLine line) => line.Rest switch
    {
        "masks" => _ => PlayRoutine.Once(() => HalloweenEventDialog.Show(EventNotices.INFO_OPTIONS)),
        "clover" => _ => PlayRoutine.Once(() => SaintPatrickEventDialog.Show(EventNotices.INFO_OPTIONS)),
        _ => throw line.Wants("masks or clover"),
    };
}
