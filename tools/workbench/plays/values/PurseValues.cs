namespace Workbench;

/// <summary>What plays can ask for and expect of status bar and gifts.</summary>
static class PurseValues
{
    [PlayWith("gifts")]
    static void Gifts(PlayHead head, bool isMet) => head.Config.TryAdd(AttendanceModule.NO_GIFTS, $"{!isMet}");

    /// <summary>"rest" when the bar lies at its own depth, takes clicks and follows every balance; else what is amiss.</summary>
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

    /// <summary>The widgets that are meant to be seen: "Default", "None", "Coin+EventTicket".</summary>
    [PlayValue("counters")]
    public static string Counters() =>
        $"{EntitySystem.GetSnapshotList<StatusEntity>().Where(widget => widget.IsVisible).Aggregate(StatusType.None, (all, widget) => all | widget.StatusType)}"
            .Replace(", ", "+");

    /// <summary>The last daily gift that was claimed: "New_3", "B_1".</summary>
    [PlayValue("gift")]
    static string Gift() => EntitySystem.Get<BasicDailyReward>() is { LastRewardDayNumber: > 0 } basic
        ? $"{basic.Table}_{basic.LastRewardDayNumber}"
        : $"New_{EntitySystem.Get<FirstDailyReward>()?.LastRewardDayNumber}";

    [PlayValue("comebacks")] static int Comebacks() => ComebackRewardModule.Count;

    /// <summary>Minutes, rounded up, for which lives cost nothing.</summary>
    [PlayValue("endless")] static int Endless() => Heart.IsInfinite() ? (Heart.GetInfiniteRemainTime() + 59) / 60 : 0;

    static bool ShowsBalance(StatusEntity widget) => widget switch
    {
        BalanceStatus counter => Reads(widget, "Text", counter.Balance),
        HeartStatus => Reads(widget, "CountText", Heart.IsInfinite() ? null : Heart.CurrentState.Count),
        BatteryPackStatus => Reads(widget, "CountText", BatteryPack.CurrentCount),
        _ => true,
    };

    static bool Reads(StatusEntity widget, string textName, int? number) => widget.RectTr.FindChildByName<Text>(textName)!.Value == $"{number}";
}
