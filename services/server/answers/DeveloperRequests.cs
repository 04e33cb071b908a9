/*
 * Matches a request by its type and contents, changes the account accordingly, and returns whether
 * it was served. A request that fails the condition of its case, such as one without an item or
 * with a stage below 1, ends in the default and changes nothing. Console commands go to Run, which
 * only reads.
 */
using Varnok.Protocol;

namespace Services;

/// <summary>Answers the requests of the developers' menu. They only come here when the server allows developers.</summary>
static class DeveloperRequests
{
    public static bool Serve(Visit visit, SuccessRequestBase request)
    {
        var account = visit.Account;
        switch (request)
        {
            case DevAddItemReq { Item: { } item } add:
                account.Change(item.Type, item.Count);
                add.TotalItems = account.Totals();
                return true;
            case DevSetItemReq { Item: { } item } set:
                account[item.Type] = item.Count;
                set.TotalItems = account.Totals();
                return true;
            case DevSetStageReq { StageNumber: > 0 } set:
                account.StageNumber = set.StageNumber;
                return true;
            case DevResetPlayRecordReq:
                account.StartOver();
                Backups.Forget(visit);
                Deliveries.Forget(visit);
                return true;
            // Must stand before the next case, which would also take this request if its table is
            // defined. The day number stays; only the time that DailyRewards compares a claim with
            // is moved.
            case DevSetAttendanceTimeReq { IsFirstDailyReward: true } set:
                account.Attendance.LastFirstRewardTimestamp = set.Time;
                return true;
            case DevSetAttendanceTimeReq set when Enum.IsDefined(set.Table):
                account.Attendance.LastBasicRewardTimestamp = set.Time;
                account.Attendance.BasicRewardTable = set.Table;
                return true;
            // An unknown command, or none, returns false, but the request still carries code 1 and
            // the list of commands.
            case ConsoleCommandReq command:
                (command.Code, command.Output) = Run(visit, command.CommandLine);
                return command.Code == 0;
            default:
                return false;
        }
    }

    static (int Code, string Output) Run(Visit visit, string? commandLine) => commandLine switch
    {
        "usercount" => (0, $"Accounts: {visit.Database.Number("SELECT count(*) FROM accounts")}"),
        "reloadserverdata" => (0, "Nothing was reloaded: this server keeps its tables until it is started again."),
        _ => (1, "The commands are usercount and reloadserverdata."),
    };
}
