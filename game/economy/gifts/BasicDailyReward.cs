/*
 * Holds the player's place in the weekly gifts and claims the next one. The place comes from the
 * server: AttendanceModule turns successful replies into StateUpdated, and the handler here copies
 * table, day and time from it. LastItems and the dialog read those fields, so they show the
 * claimed gift only after that message.
 */
namespace Varnok;

/// <summary>The daily gifts after a new player's first days: rows of seven, from the table that the server has chosen.</summary>
public class BasicDailyReward() : DailyReward(AdRewardIds.BASIC_DAILY_REWARD)
{
    public const int REWARD_DAY_NUMBER_MAX = 7;

    [Injection] readonly FirstDailyReward firstDailyReward = null!;

    public BasicDailyRewardTable Table { get; private set; }

    /// <summary>
    /// AttendanceModule checks the first days' gifts before these, so completing them can open this
    /// row within the same check.
    /// </summary>
    protected override bool IsCurrent => firstDailyReward.IsCompleted;
    protected override EnumDictionary<ServerItemType, ServerItem>? LastItems => GameDB.GetBasicDailyRewardItems(Table, LastRewardDayNumber);

    protected override IEnumerator<ChoreReturn<(bool, DailyRewardReqResult)>> Request()
    {
        var claim = new BasicDailyRewardReq { LocalTime = TimeModule.Now() };
        yield return WaitFor.Reply(claim);
        yield return (claim.Success, claim.Result);
    }

    protected override DailyRewardDialog ShowDialog(bool showAdButton) =>
        DailyRewardDialog.Show_BasicDailyReward(LastRewardDayNumber, Table, showAdButton, DialogOptions.None);

    [Handler]
    void Handler(AttendanceModule.StateUpdated msg)
    {
        Table = msg.Solid.BasicRewardTable;
        LastRewardDayNumber = msg.Solid.LastBasicRewardDayNumber;
        LastRewardTimestamp = msg.Solid.LastBasicRewardTimestamp;
    }

    [ReplyHandler]
    void Handler(DevSetAttendanceTimeReq reply)
    {
        // Replies about the first days are skipped, since their time belongs to the other gifts.
        // The day number stays as it is.
        if (reply is not { Success: true, IsFirstDailyReward: false }) return;
        LastRewardTimestamp = reply.Time;
        Table = reply.Table;
    }
}
