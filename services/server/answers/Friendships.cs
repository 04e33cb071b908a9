using Varnok.Protocol;

namespace Services;

/// <summary>Which of the neighbours are a player's friends, and when each was last asked for a life or sent one.</summary>
static class Friendships
{
    const int LONGEST_SNS_ID = 128;

    public static List<Friend> All(Visit visit)
    {
        var rows = visit.Database.Query(
            "SELECT friend, asked, sent FROM friends WHERE account = ?1",
            row => (Id: row.GetInt64(0), Asked: row.GetInt64(1), Sent: row.GetInt64(2)),
            visit.Account.Id);
        return
        [
            .. visit.Tables.Neighbours.Join(rows, neighbour => neighbour.UserId, row => row.Id, (neighbour, row) => new Friend
            {
                UserId = neighbour.UserId,
                Qosn = neighbour.Qosn,
                StageNumber = neighbour.StageNumber,
                ButterflyEventId = neighbour.ButterflyEventId,
                ButterflyCatchCount = neighbour.ButterflyCatchCount,
                LastHeartAskingTime = DateTime.FromBinary(row.Asked),
                LastHeartSendingTime = DateTime.FromBinary(row.Sent),
            }),
        ];
    }

    /// <summary>The list replaces the one before; who stays a friend keeps both times.</summary>
    public static bool Register(Visit visit, RegisterFriendsReq register)
    {
        if (register.SnsId is { Length: > LONGEST_SNS_ID }) return false;
        visit.Account.SnsId = register.SnsId ?? "";
        foreach (var neighbour in visit.Tables.Neighbours)
        {
            var change = register.FriendQosns?.Contains(neighbour.Qosn!) == true
                ? "INSERT INTO friends (account, friend) VALUES (?1, ?2) ON CONFLICT DO NOTHING"
                : "DELETE FROM friends WHERE account = ?1 AND friend = ?2";
            visit.Database.Execute(change, visit.Account.Id, neighbour.UserId);
        }
        register.Friends = All(visit);
        return true;
    }

    public static bool AskForHearts(Visit visit, SendHeartAskingMailsReq ask) =>
        NoteTime(visit, "UPDATE friends SET asked = ?3 WHERE account = ?1 AND friend = ?2", ask.ReceiverIds);

    public static bool SendHearts(Visit visit, SendHeartMailsReq send) =>
        NoteTime(visit, "UPDATE friends SET sent = ?3 WHERE account = ?1 AND friend = ?2", send.ReceiverIds);

    static bool NoteTime(Visit visit, string update, List<long>? receivers)
    {
        foreach (var friend in visit.Tables.Neighbours.Select(neighbour => neighbour.UserId).Intersect(receivers ?? []))
            visit.Database.Execute(update, visit.Account.Id, friend, visit.UtcNow.ToBinary());
        return true;
    }
}
