/*
 * Covers what an account gets without paying: two series of daily rewards, mails, and the list of
 * friends. A daily claim carries the player's LocalTime, while the server has its own Now, and the
 * tests move them together or apart to find which claims are paid. Balances are read from the disk
 * through Stored, so a reward that is only reported but not saved makes a test fail.
 */
namespace Services.Tests;

public class GiftTests : ServedAccounts
{
    [Fact]
    public void The_first_days_end_after_eight()
    {
        // Three days lie between the claims, so a gap neither skips a day nor starts the series
        // anew.
        for (var day = 1; day <= 8; day++, Now = Now.AddDays(3))
        {
            var claim = ClaimFirst();
            Assert.Equal((day, day, $"{day} Coin(Free)"), (claim.DayNumber, claim.Solid!.LastFirstRewardDayNumber, Describe(claim.GainedItems)));
        }
        Assert.Equal(DailyRewardReqResult.Finished, ClaimFirst().Result);
        // The 2000 coins of a new account and 1 + 2 + ... + 8 = 36.
        Assert.Equal((2036, 0), (Stored[ServerItemType.Coin], Stored.Attendance.MaxFirstRewardDayNumberInPast));
    }

    [Fact]
    public void The_weeks_follow_each_other_in_a_ring()
    {
        // Three tables of seven days make a ring of 21, so the 22nd claim is A1 again.
        List<string> days = [];
        for (; days.Count < 22; Now = Now.AddDays(1))
        {
            var claim = Ask(new BasicDailyRewardReq { LocalTime = Now.ToClockTime() });
            days.Add($"{claim.Table}{claim.DayNumber}");
        }
        Assert.Equal(["A1", "A7", "B1", "C7", "A1"], [days[0], days[6], days[7], days[20], days[21]]);
        // Now is a day after the last claim, so this date is the day before that claim.
        Assert.Equal(DailyRewardReqResult.PastDate, Ask(new BasicDailyRewardReq { LocalTime = Now.AddDays(-2).ToClockTime() }).Result);
        Now = Now.AddDays(9);
        // This date is eight days after the last claim, but two behind the server's, which is
        // enough to refuse it.
        Assert.Equal(DailyRewardReqResult.PastDate, Ask(new BasicDailyRewardReq { LocalTime = Now.AddDays(-2).ToClockTime() }).Result);
        // One star for each paid claim; the refused ones added none.
        Assert.Equal(22, Stored[ServerItemType.Star]);
    }

    /// <summary>
    /// Only LocalTime moves here, from noon. 11 hours later is 23:00 on the same day, and 12 hours
    /// later is midnight, which opens the next day. 25 hours later is 13:00 on that same next day,
    /// but too far ahead of the server.
    /// </summary>
    [Theory]
    [InlineData(11, DailyRewardReqResult.AlreadyRewarded)]
    [InlineData(-1, DailyRewardReqResult.AlreadyRewarded)]
    [InlineData(-13, DailyRewardReqResult.PastDate)]
    [InlineData(12, DailyRewardReqResult.OK)]
    [InlineData(25, DailyRewardReqResult.FutureDate)]
    public void A_claim_at_noon_is_followed_by_one_after_midnight(int hoursLater, DailyRewardReqResult result)
    {
        ClaimFirst();
        var claim = Ask(new FirstDailyRewardReq { LocalTime = Now.AddHours(hoursLater).ToClockTime() });
        var isPaid = result == DailyRewardReqResult.OK;
        Assert.Equal((result, isPaid, isPaid ? 2 : 1), (claim.Result, claim.Success, claim.Solid!.LastFirstRewardDayNumber));
    }

    [Fact]
    public void A_mail_pays_its_owner_once_and_only_in_time()
    {
        LogIn(new Caller(), "2", "other");
        AccountFile.Deliver(Folder, KEY, new Mail { Attachments = [ServerItem.NewStar(1)] });
        AccountFile.Deliver(Folder, KEY, new Mail { Attachments = [ServerItem.NewStar(10)], ExpiredAtUtc = Now.AddSeconds(-1) });
        AccountFile.Deliver(Folder, "2", new Mail { Attachments = [ServerItem.NewStar(100)] });
        // An expired mail is still listed until the player tries to take it.
        Assert.Equal([1, 2], Ask(new FetchMailsReq()).Mails!.Select(mail => mail.Id));

        var take = Ask(new TakeMailsReq { MailIds = [1, 1, 2, 3] });
        // The id given twice has one result and pays once. The other account's 100 stars would
        // show in the balance if its mail could be taken.
        Assert.Equal([MailTakenResult.Ok, MailTakenResult.Expired, MailTakenResult.NotExist], take.TakenResults!.Values);
        Assert.Equal(("1 Star", 1), (Describe(take.GainedItems), Stored[ServerItemType.Star]));
        Assert.Empty(Ask(new FetchMailsReq()).Mails!);
    }

    [Fact]
    public void Friends_are_the_neighbours_named_last_and_keep_their_times()
    {
        // The stranger is left out without failing the request.
        Assert.Equal(2, Ask(new RegisterFriendsReq { SnsId = "me", FriendQosns = ["9000000001", "9000000002", "a stranger"] }).Friends!.Count);
        Ask(new SendHeartMailsReq { ReceiverIds = [9001, 5] });
        Ask(new SendHeartAskingMailsReq { ReceiverIds = [9002] });
        // The new list replaces the old one, so 9002 is dropped, while 9001 must keep the time of
        // its heart.
        Ask(new RegisterFriendsReq { SnsId = "me", FriendQosns = ["9000000001"] });
        Restart();

        var sync = Ask(new SyncReqV3());
        var friend = Assert.Single(sync.Friends!);
        Assert.Equal(("me", "9000000001", Now, DateTime.MinValue), (sync.SnsId, friend.Qosn, friend.LastHeartSendingTime, friend.LastHeartAskingTime));
    }

    FirstDailyRewardReq ClaimFirst() => Ask(new FirstDailyRewardReq { LocalTime = Now.ToClockTime() });
}
