using Varnok.Protocol;

namespace Services;

/// <summary>Pays each day's task of the offerwall once, by mail.</summary>
static class OfferwallRewards
{
    /// <summary>The number of the letter's text in the client.</summary>
    const string MAIL_CONTENT = "8";

    public static bool Check(Visit visit)
    {
        if (visit.Settings.StoreFolder is not { } folder) return true;
        List<DateOnly> days;
        try
        {
            days = Offerwall.ReadDoneDays(folder);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // A later login pays them; this one must not fail for it.
            visit.Log("The offerwall's days cannot be read: " + problem.Message);
            return false;
        }
        foreach (var day in days)
        {
            if (visit.Database.Execute("INSERT INTO offerwall_days VALUES (?1) ON CONFLICT DO NOTHING", day.DayNumber) == 0) continue;
            Mailbox.Deliver(visit.Database, visit.Account.Id, new Mail
            {
                Type = MailType.SystemMail,
                Content = MAIL_CONTENT,
                TimeToSendUtc = visit.UtcNow,
                Attachments = [ServerItem.NewFreeCoin(Offerwall.COINS)],
            });
        }
        return true;
    }
}
