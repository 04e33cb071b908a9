namespace Workbench;

/// <summary>The words of play scripts for the status bar and daily gifts.</summary>
static class PurseValues
{
    [PlayWith("gifts")]
    static void Gifts(PlayHead head, bool isMet) => head.Config.TryAdd(AttendanceModule.NO_GIFTS, $"{!isMet}");

    /// <summary>
    /// "rest" when the status bar is at its usual place behind dialogs, takes clicks and follows every balance; else a word that says what
    /// is wrong.
    /// </summary>
    [PlayValue("bar")]
    public static string Bar()
    {
        if (GameSystem.FindModule<PlayerStatus>() is not { } bar) return "none";
        if (bar.IsOverDialogs) return "lifted";
        var widgets = EntitySystem.GetSnapshotList<StatusEntity>();
        if (widgets.Exists(widget => widget is BalanceStatus { IsTrackMode: false } or RefillStatus { IsTrackMode: false })) return "frozen";
        if (widgets.Exists(widget => widget.IsVisible && !widget.IsEnable)) return "locked";
        return widgets.Exists(widget => widget.IsVisible && !ShowsBalance(widget)) ? "wrong" : "rest";
    }

    /// <summary>The counters that the status bar should show: "Default", "None" or names like "Coin+EventTicket".</summary>
    [PlayValue("counters")]
    public static string Counters() =>
        $"{EntitySystem.GetSnapshotList<StatusEntity>().Where(widget => widget.IsVisible).Aggregate(StatusType.None, (all, widget) => all | widget.StatusType)}"
            .Replace(", ", "+");

    /// <summary>The last daily gift that was claimed, such as "New_3" or "B_1".</summary>
    [PlayValue("gift")]
    static string Gift() => EntitySystem.Get<BasicDailyReward>() is { LastRewardDayNumber: > 0 } basic
        ? $"{basic.Table}_{basic.LastRewardDayNumber}"
        : $"New_{EntitySystem.Get<FirstDailyReward>()?.LastRewardDayNumber}";

    [PlayValue("comebacks")] static int Comebacks() => ComebackRewardModule.Count;

    /// <summary>How long lives still cost nothing, in minutes, rounded up.</summary>
    [PlayValue("endless", IsFleeting = true)] static int Endless() => Heart.IsInfinite() ? (Heart.GetInfiniteRemainTime() + 59) / 60 : 0;

    [PlayValue("endless-until")] static string EndlessUntil() => $"{Heart.CurrentState.InfiniteEndTime:s}";

    static bool ShowsBalance(StatusEntity widget) => widget switch
    {
        BalanceStatus counter => Reads(widget, "Text", counter.Balance),
        HeartStatus => Reads(widget, "CountText", Heart.IsInfinite() ? null : Heart.CurrentState.Count),
        BatteryPackStatus => Reads(widget, "CountText", BatteryPack.CurrentCount),
        _ => true,
    };

    static bool Reads(StatusEntity widget, string textName, int? number) => widget.RectTr.FindChildByName<Text>(textName)!.Value == $"{number}";
}
