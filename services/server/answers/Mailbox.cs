using Varnok.Protocol;

namespace Services;

/// <summary>Keeps a player's mails. Taking one removes it and pays what is attached. One that has expired pays nothing.</summary>
static class Mailbox
{
    const int DAYS_AN_EXPIRED_MAIL_STAYS = 30;

    /// <summary>Lists the mails, the oldest first, without those that expired long ago.</summary>
    public static List<Mail> All(Visit visit)
    {
        var mails = visit.Database.Query("SELECT id, body FROM mails WHERE account = ?1 ORDER BY id", row =>
        {
            var mail = Database.Unpack<Mail>(row, 1);
            mail.Id = row.GetInt64(0);
            return mail;
        }, visit.Account.Id);
        var longAgo = visit.UtcNow.AddDays(-DAYS_AN_EXPIRED_MAIL_STAYS);
        return mails.FindAll(mail => !HasExpired(mail, longAgo));
    }

    /// <summary>Puts a mail into the box, with an id that no mail has had before.</summary>
    public static bool Deliver(Database database, long account, Mail mail) =>
        database.Execute("INSERT INTO mails (account, body) VALUES (?1, ?2)", account, Database.Pack(mail)) == 1;

    public static bool Fetch(Visit visit, FetchMailsReq fetch)
    {
        MailRound.Make(visit);
        fetch.Mails = All(visit);
        return true;
    }

    public static bool Take(Visit visit, TakeMailsReq take)
    {
        var mails = All(visit).ToDictionary(mail => mail.Id);
        take.GainedItems = [];
        take.TakenResults = [];
        foreach (var id in take.MailIds?.Distinct() ?? [])
            take.TakenResults[id] = mails.TryGetValue(id, out var mail) ? Open(visit, mail, take.GainedItems) : MailTakenResult.NotExist;
        Deliveries.HandOut(visit, take.GainedItems);
        return true;
    }

    static MailTakenResult Open(Visit visit, Mail mail, List<ServerItem> gained)
    {
        visit.Database.Execute("DELETE FROM mails WHERE id = ?1", mail.Id);
        if (HasExpired(mail, visit.UtcNow)) return MailTakenResult.Expired;
        gained.AddRange(mail.Attachments);
        // The heart from a neighbour is not attached: the mail itself stands for it.
        if (mail.Type == MailType.Heart) Deliveries.HandOut(visit, [ServerItem.NewStackable(ServerItemType.Heart, 1)]);
        return MailTakenResult.Ok;
    }

    static bool HasExpired(Mail mail, DateTime now) => mail.IsExpirable && mail.ExpiredAtUtc <= now;
}
