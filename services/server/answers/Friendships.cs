using Microsoft.Data.Sqlite;
using Varnok.Protocol;

namespace Services;

/// <summary>Keeps which of the neighbours are a player's friends, and when each was last asked for a heart or sent one.</summary>
static class Friendships
{
    const int LONGEST_SNS_ID = 128, LOWEST_STAGE = 2;

    public static List<Friend> All(Visit visit)
    {
        var friends = visit.Database.Query(
            "SELECT friend, asked, sent FROM friends WHERE account = ?1",
            row => (Id: row.GetInt64(0), Asked: TimeAt(row, 1), Sent: TimeAt(row, 2)),
            visit.Account.Id);
        var highestStage = Math.Max(visit.Tables.MainStageLimit + 1, LOWEST_STAGE);
        var (huntId, partOver) = FindLastHunt(visit);
        return
        [
            .. visit.Tables.Neighbours.Join(friends, neighbour => neighbour.UserId, friend => friend.Id, (neighbour, friend) => new Friend
            {
                UserId = neighbour.UserId,
                Qosn = $"{neighbour.SerialNumber}",
                StageNumber = (int)Math.Clamp((long)visit.Account.StageNumber + neighbour.StageLead, LOWEST_STAGE, highestStage),
                ButterflyEventId = huntId,
                ButterflyCatchCount = (int)(neighbour.Butterflies * partOver),
                LastHeartAskingTime = friend.Asked,
                LastHeartSendingTime = friend.Sent,
            }),
        ];
    }

    /// <summary>Replaces the list of friends. Whoever was on the old one, too, keeps the times of hearts.</summary>
    public static bool Register(Visit visit, RegisterFriendsReq register)
    {
        if (register.SnsId is { Length: > LONGEST_SNS_ID }) return false;
        visit.Account.SnsId = register.SnsId ?? "";
        foreach (var neighbour in visit.Tables.Neighbours)
        {
            var change = register.FriendQosns?.Contains($"{neighbour.SerialNumber}") == true
                ? "INSERT INTO friends (account, friend) VALUES (?1, ?2) ON CONFLICT DO NOTHING"
                : "DELETE FROM friends WHERE account = ?1 AND friend = ?2";
            visit.Database.Execute(change, visit.Account.Id, neighbour.UserId);
        }
        register.Friends = All(visit);
        return true;
    }

    /// <summary>Asks friends for hearts. One who still owes a heart sends only that, and no later for being asked again.</summary>
    public static bool AskForHearts(Visit visit, SendHeartAskingMailsReq ask)
    {
        MailRound.Make(visit);
        foreach (var friend in Among(visit, ask.ReceiverIds))
        {
            visit.Database.Execute(
                "UPDATE friends SET asked = ?3, answers_at = min(coalesce(answers_at, ?4), ?4) WHERE account = ?1 AND friend = ?2",
                visit.Account.Id, friend.UserId, visit.UtcNow.Ticks, visit.UtcNow.AddMinutes(friend.AnswerMinutes).Ticks);
        }
        return true;
    }

    public static bool SendHearts(Visit visit, SendHeartMailsReq send)
    {
        foreach (var friend in Among(visit, send.ReceiverIds))
            visit.Database.Execute("UPDATE friends SET sent = ?3 WHERE account = ?1 AND friend = ?2", visit.Account.Id, friend.UserId, visit.UtcNow.Ticks);
        return true;
    }

    static DateTime TimeAt(SqliteDataReader row, int column) => new(row.GetInt64(column), DateTimeKind.Utc);

    static IEnumerable<Neighbour> Among(Visit visit, List<long>? userIds) => visit.Tables.Neighbours.IntersectBy(userIds ?? [], neighbour => neighbour.UserId);

    /// <summary>The butterfly hunt that began last, and how much of it is over, from 0 to 1; null when there was none.</summary>
    static (string? Id, double PartOver) FindLastHunt(Visit visit)
    {
        var now = visit.UtcNow.ToLocalTime();
        // Asked for a date one round ago, since the calendar soon leaves out what is over.
        var hunt = visit.Tables.Events(visit.UtcNow.AddDays(-EventCalendar.ROUND_DAYS), visit.Account)
            .Where(row => row.Type == "ButterflyCollectingEvent" && row.ClockBegin <= now)
            .MaxBy(row => row.ClockBegin);
        return hunt == null ? (null, 0) : (hunt.Id, Math.Min((now - hunt.ClockBegin) / (hunt.ClockEnd - hunt.ClockBegin), 1));
    }
}
