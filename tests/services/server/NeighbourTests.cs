/*
 * Lets simulated friends and the game itself send mails, and checks their number, senders and
 * dates by moving Now. Meet registers all neighbours as friends, and the tests of mails from
 * neighbours need it first, since none write before. TakeAll empties the mailbox and returns what
 * was in it, so each call shows only what has come since the last one. Restarts check that waiting
 * answers are kept, and put changed Tables into effect.
 */
namespace Services.Tests;

/// <summary>Tests what the neighbours and the game write, and when.</summary>
public sealed class NeighbourTests : ServedAccounts
{
    static readonly List<long> everybody = [.. Neighbour.All.Select(neighbour => neighbour.UserId)];

    [Fact]
    public void Each_answers_once_after_their_own_delay()
    {
        Meet();
        // Takes away the mails of the first day, which would otherwise be counted as answers.
        TakeAll();
        var asked = Now;
        // The minutes count from `asked`, not from the step before.
        foreach (var (minutes, expected) in new[] { (0, ""), (1, "9001"), (29, "9002 9003 9004"), (60, "9005 9006 9007") })
        {
            Now = asked.AddMinutes(minutes);
            Restart();
            Assert.Equal(expected, string.Join(' ', TakeAll().Select(mail => mail.SenderId)));
            // 9007 is asked again after 1 and 29 minutes, which must neither delay its answer nor
            // bring a second one.
            Ask(new SendHeartAskingMailsReq { ReceiverIds = minutes == 0 ? everybody : minutes < 60 ? [9007] : [] });
        }
        Now = asked.AddHours(5);
        Assert.Empty(TakeAll());
    }

    [Fact]
    public void A_day_brings_a_heart_and_a_request_and_three_days_at_most_are_made_up()
    {
        Assert.Empty(TakeAll());
        Meet();
        List<long> givers = [];
        // How far Now moves, and how many days of mails that brings. Going back two days and
        // forward again brings nothing, and an absence of ten days brings three.
        foreach (var (daysLater, days) in new[] { (0, 1), (0, 0), (1, 1), (2, 2), (-2, 0), (2, 0), (7 + 3, 3) })
        {
            Now = Now.AddDays(daysLater);
            var mails = TakeAll();
            Assert.Equal((days, 2 * days), (mails.Count(mail => mail.Type == MailType.HeartAsking), mails.Count));
            // The heart and the request of one day come from different neighbours.
            Assert.All(mails.Chunk(2), pair => Assert.NotEqual(pair[0].SenderId, pair[1].SenderId));
            givers.AddRange(mails.Where(mail => mail.Type == MailType.Heart).Select(mail => mail.SenderId));
        }
        // The days add up to seven, so each of the seven neighbours has given one heart before any
        // gives a second.
        Assert.Equal(everybody, givers.Order());
    }

    [Fact]
    public void The_games_mails_come_once_and_an_expired_one_stays_thirty_days()
    {
        Tables = Tables with { GameMails = GameMail.All };
        Restart();
        Assert.Equal("1", Letters());
        Prepare(account => account.StageNumber = 30);
        Meet();
        Assert.Equal("1 12 6", Letters());
        // Mail 6 is still listed 36 days after it came and gone after 37, while the others stay.
        Now = Now.AddDays(36);
        Assert.Equal("1 12 6", Letters());
        Now = Now.AddDays(1);
        Prepare(account => account.StageNumber = 61);
        Assert.Equal("1 12 13 17 18", Letters());
        TakeAll();
        // Meeting the neighbours again must not bring back a mail that was already taken.
        Meet();
        Assert.Equal(("", 2700, 4), (Letters(), Stored[ServerItemType.Coin], Stored[ServerItemType.Hammer]));

        // Sender 0 is the game, so the neighbours' mails are left out.
        string Letters() => string.Join(' ', Ask(new SyncReqV3()).Mails!.Where(mail => mail.SenderId == 0).Select(mail => mail.Content));
    }

    /// <summary>
    /// The figures fit distances of +10, +6, +3, +1, -2, -5 and -9 from the player, held between 2
    /// and 27, one more than MainStageLimit. For stage 22, 32 and 28 both become 27; for stage 1,
    /// -1, -4 and -8 become 2.
    /// </summary>
    [Theory]
    [InlineData(1, "11 7 4 2 2 2 2"), InlineData(22, "27 27 25 23 20 17 13")]
    public void Their_stages_follow_the_players(int stage, string expected)
    {
        Prepare(account => account.StageNumber = stage);
        Assert.Equal(expected, string.Join(' ', Meet().Select(friend => friend.StageNumber)));
    }

    /// <summary>
    /// The catch grows by 22.5 a day, rounded down, and stops at 90. Day 10 is one day into the
    /// hunt of 11 January, hence 22.
    /// </summary>
    [Theory]
    [InlineData(0, "20240102", 0), InlineData(2, "20240102", 45), InlineData(8.9, "20240102", 90), InlineData(10, "20240111", 22)]
    public void Their_butterflies_grow_with_the_hunt_and_stay_until_the_next(double days, string hunt, int caught)
    {
        Tables = Tables with { Events = (utcNow, _) => EventCalendar.Rows(utcNow, stage: 30) };
        Restart();
        Now = new DateTime(2024, 1, 2, 5, 0, 0, DateTimeKind.Local).AddDays(days).ToUniversalTime();
        var nilo = Meet()[0];
        Assert.Equal(("butterfly_" + hunt, caught), (nilo.ButterflyEventId, nilo.ButterflyCatchCount));
    }

    List<Friend> Meet() =>
        Ask(new RegisterFriendsReq { SnsId = "me", FriendQosns = [.. Neighbour.All.Select(neighbour => $"{neighbour.SerialNumber}")] }).Friends!;

    List<Mail> TakeAll()
    {
        // The mails are fetched before they are taken, because a taken one is no longer listed.
        var mails = Ask(new FetchMailsReq()).Mails!;
        Ask(new TakeMailsReq { MailIds = mails.ConvertAll(mail => mail.Id) });
        return mails;
    }
}
