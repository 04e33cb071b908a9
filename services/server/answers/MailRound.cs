using Varnok.Protocol;

namespace Services;

/// <summary>Delivers the mails that have fallen due. The server has no timer, so this happens whenever it is asked about mail.</summary>
static class MailRound
{
    const int MOST_HEARTS = 20, MOST_DAYS_MADE_UP = 3;
    const string NEIGHBOURS = "neighbours";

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

    /// <summary>Delivers hearts that were asked for, while the mailbox has room. One due days ahead, by a wrong clock, comes now.</summary>
    static void DeliverAnswers(Visit visit)
    {
        var due = visit.Database.Query(
            "SELECT friend FROM friends WHERE account = ?1 AND (answers_at <= ?2 OR answers_at > ?3) ORDER BY answers_at",
            row => row.GetInt64(0), visit.Account.Id, visit.UtcNow.Ticks, visit.UtcNow.AddDays(1).Ticks);
        foreach (var friend in due)
            if (TryDeliver(visit, MailType.Heart, friend))
                visit.Database.Execute("UPDATE friends SET answers_at = NULL WHERE account = ?1 AND friend = ?2", visit.Account.Id, friend);
    }

    /// <summary>Lets one friend send a heart and another one ask for one, each day.</summary>
    static void DeliverDailyMails(Visit visit)
    {
        var friends = visit.Database.Query("SELECT friend FROM friends WHERE account = ?1 ORDER BY friend", row => row.GetInt64(0), visit.Account.Id);
        if (friends.Count == 0) return;
        var today = visit.UtcNow.Date;
        var last = GiftTimes.Last(visit, NEIGHBOURS, until: today);
        var days = last == default ? 1 : Math.Min((today - last).Days, MOST_DAYS_MADE_UP);
        for (var day = today.AddDays(1 - days); day <= today; day = day.AddDays(1))
        {
            var number = DateOnly.FromDateTime(day).DayNumber;
            TryDeliver(visit, MailType.Heart, friends[number % friends.Count]);
            TryDeliver(visit, MailType.HeartAsking, friends[(number + friends.Count / 2) % friends.Count]);
            GiftTimes.Add(visit, NEIGHBOURS, day);
        }
    }

    static bool TryDeliver(Visit visit, MailType type, long friend)
    {
        var waiting = Mailbox.All(visit).FindAll(mail => mail.Type == type);
        var hasRoom = type == MailType.Heart ? waiting.Count < MOST_HEARTS : !waiting.Exists(mail => mail.SenderId == friend);
        return hasRoom && Mailbox.Deliver(visit.Database, visit.Account.Id, new Mail { Type = type, SenderId = friend, TimeToSendUtc = visit.UtcNow });
    }
}
