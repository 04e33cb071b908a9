using Varnok.Protocol;

namespace Services;

/// <summary>Delivers the mails that have fallen due. The server has no timer, so this happens whenever it is asked about mail.</summary>
static class MailRound
{
    const int MOST_HEARTS = 20, MOST_DAYS_MADE_UP = 3;

    public static void Make(Visit visit)
    {
        // The game may have ended while the wall was open.
        OfferwallRewards.Check(visit);
        DeliverGameMails(visit);
        DeliverAnswers(visit);
        DeliverDailyMails(visit);
    }

    static void DeliverGameMails(Visit visit)
    {
        foreach (var mail in visit.Tables.GameMails.Where(mail => mail.IsEarned(visit.Account)))
            if (visit.Database.Execute("INSERT INTO game_mails VALUES (?1, ?2) ON CONFLICT DO NOTHING", visit.Account.Id, mail.Content) == 1)
                Mailbox.Deliver(visit.Database, visit.Account.Id, mail.Write(visit.UtcNow));
    }

    /// <summary>Delivers hearts that were asked for, while the mailbox has room.</summary>
    static void DeliverAnswers(Visit visit)
    {
        var due = visit.Database.Query(
            "SELECT friend FROM friends WHERE account = ?1 AND answers_at <= ?2 ORDER BY answers_at",
            row => row.GetInt64(0), visit.Account.Id, visit.UtcNow.Ticks);
        foreach (var friend in due)
            if (TryDeliver(visit, MailType.Heart, friend))
                visit.Database.Execute("UPDATE friends SET answers_at = NULL WHERE account = ?1 AND friend = ?2", visit.Account.Id, friend);
    }

    /// <summary>Lets one friend send a heart and another one ask for one, each day.</summary>
    static void DeliverDailyMails(Visit visit)
    {
        var friends = visit.Database.Query("SELECT friend FROM friends WHERE account = ?1 ORDER BY friend", row => row.GetInt64(0), visit.Account.Id);
        var today = DateOnly.FromDateTime(visit.UtcNow).DayNumber;
        var last = (int)visit.Database.Number("SELECT neighbours_day FROM accounts WHERE id = ?1", visit.Account.Id);
        if (friends.Count == 0 || today <= last) return;
        var days = last == 0 ? 1 : Math.Min(today - last, MOST_DAYS_MADE_UP);
        foreach (var day in Enumerable.Range(today - days + 1, days))
        {
            TryDeliver(visit, MailType.Heart, friends[day % friends.Count]);
            TryDeliver(visit, MailType.HeartAsking, friends[(day + friends.Count / 2) % friends.Count]);
        }
        visit.Database.Execute("UPDATE accounts SET neighbours_day = ?2 WHERE id = ?1", visit.Account.Id, today);
    }

    static bool TryDeliver(Visit visit, MailType type, long friend)
    {
        var waiting = Mailbox.All(visit).FindAll(mail => mail.Type == type);
        var hasRoom = type == MailType.Heart ? waiting.Count < MOST_HEARTS : !waiting.Exists(mail => mail.SenderId == friend);
        return hasRoom && Mailbox.Deliver(visit.Database, visit.Account.Id, new Mail { Type = type, SenderId = friend, TimeToSendUtc = visit.UtcNow });
    }
}
