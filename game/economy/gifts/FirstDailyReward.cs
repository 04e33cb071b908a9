namespace Varnok;

/// <summary>The gifts of a new player's first eight days.</summary>
public class FirstDailyReward() : DailyReward(AdRewardIds.FIRST_DAILY_REWARD)
{
    public const int REWARD_DAY_NUMBER_MAX = 8;

    /// <summary>The highest day that the player reached in an earlier run of these days.</summary>
    public int RewardDayNumberInPast { get; private set; }
    public bool IsCompleted => HighestDay >= REWARD_DAY_NUMBER_MAX;

    protected override bool IsCurrent => !IsCompleted;
    protected override EnumDictionary<ServerItemType, ServerItem>? LastItems => GameDB.GetFirstDailyRewardItems(LastRewardDayNumber);

    int HighestDay => Math.Max(RewardDayNumberInPast, LastRewardDayNumber);

    /// <summary>Returns the costume that a day gives, or null.</summary>
    public static CostumeItem? GetRewardCostume(int day) =>
        GameDB.GetFirstDailyRewardItems(day) is { } items && items.TryGetValue(ServerItemType.Costume, out var item)
            ? CostumeItem.FromUniqueKey(item.Desc!)
            : null;

    /// <summary>Puts costumes back into the wardrobe which the server has granted, but which its save has lost.</summary>
    public void RecoveryCostume()
    {
        for (var day = 1; day <= Math.Min(HighestDay, REWARD_DAY_NUMBER_MAX); day++)
            if (GetRewardCostume(day) is { } costume && CostumeStorage.CollectCostumes.Add(costume))
                StorageModule.Save<CostumeStorage>();
    }

    protected override IEnumerator<ChoreReturn<(bool, DailyRewardReqResult)>> Request()
    {
        var claim = new FirstDailyRewardReq { LocalTime = TimeModule.Now() };
        yield return WaitFor.Reply(claim);
        yield return (claim.Success, claim.Result);
    }

    protected override DailyRewardDialog ShowDialog(bool showAdButton) =>
        DailyRewardDialog.Show_FirstDailyReward(LastRewardDayNumber, RewardDayNumberInPast, showAdButton, DialogOptions.None);

    [Handler]
    void Handler(AttendanceModule.StateUpdated msg)
    {
        RewardDayNumberInPast = msg.Solid.MaxFirstRewardDayNumberInPast;
        LastRewardDayNumber = msg.Solid.LastFirstRewardDayNumber;
        LastRewardTimestamp = msg.Solid.LastFirstRewardTimestamp;
    }

    /// <summary>Restores costumes as soon as the server is open; before that, the wardrobe may still be replaced by its backup.</summary>
    [Handler] void Handler(ServerModule.Opened msg) => RecoveryCostume();

    [ReplyHandler]
    void Handler(DevSetAttendanceTimeReq reply)
    {
        if (reply is { Success: true, IsFirstDailyReward: true }) LastRewardTimestamp = reply.Time;
    }
}
