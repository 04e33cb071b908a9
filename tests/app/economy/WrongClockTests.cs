/*
 * Logs in at dates that jump ahead and back, and takes what is free each time. The constructor
 * prepares the account, waits for seven friends and fills gifts with one function for each kind. A
 * test then calls StartAt with a date and either runs these functions or asks for the comeback
 * present. What was taken at one date still counts at the next, so the order of the dates is part
 * of each test.
 */
using Services;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Tests everything free that comes again after some time, for a player who starts the game with other dates.</summary>
public sealed class WrongClockTests : RunningPurse
{
    /// <summary>Functions that take all free things of one kind, and return whether there were any.</summary>
    readonly Dictionary<string, Func<bool>> gifts;

    public WrongClockTests()
    {
        AccountLine.Win(stage: 30);
        GameSystem.FindModule<LuskModule>()!.ConnectToSns(QoSnsType.FaceBook, addAppleLoginType: false);
        // The functions for hearts ask whether all friends are ready, which is also true of an
        // empty list, so the friends must be there first.
        game.Until(() => Post.Friends.Count == 7 && Reports.IsJournalEmpty, "waiting for the neighbours");
        gifts = new()
        {
            ["tickets"] = () => GameSystem.FindModule<TicketMachineModule>()!.TryReceiveTicket(adReward: false),
            ["gift of the day"] = () => Ask(new FirstDailyRewardReq { LocalTime = TimeModule.Now() }),
            ["offerwall"] = DoTask,
            ["hearts asked for"] = () => IsReady(friend => friend.LastHeartAskingTime) && Ask(new MailModule.SendHeartAskingMailsReq { ReceiverIds = Everybody }),
            ["hearts given"] = () => IsReady(friend => friend.LastHeartSendingTime) && Ask(new MailModule.SendHeartMailsReq { ReceiverIds = Everybody }),
        };
        // Each advert unit with a limit or a pause gets an entry of its own. With the five above
        // they make ten, so the count in the first test shows a missing unit or a Kind that comes
        // twice.
        foreach (var unit in EntitySystem.Enumerable<AdUnit>())
            if (unit is CountLimitAdUnit or CoolTimeAdUnit)
                gifts["advert " + unit.Kind] = () => Watch(unit);
    }

    static MailModule Post => GameSystem.FindModule<MailModule>()!;
    static List<long> Everybody => Post.Friends.ConvertAll(friend => friend.UserId);

    [Fact]
    public void No_wrong_date_closes_a_gift_and_none_comes_twice()
    {
        Assert.Equal(10, gifts.Count);
        // What is due follows from the last taking at or before the date: 2027-06-10 12:20 is
        // twenty minutes after a taking and gets nothing, though two visits in 2026 lie between.
        foreach (var (start, isDue) in new[]
        {
            ("2026-06-10 12:00", true),
            ("2027-06-10 12:00", true),     // a year ahead
            ("2026-06-10 12:20", false),    // right again: all was taken twenty minutes ago
            ("2026-06-12 12:30", true),
            ("2027-06-10 12:20", false),    // ahead again
            ("2026-06-12 12:50", false),
            ("2026-06-14 13:00", true),
        })
        {
            StartAt(start);
            // Nothing is taken on this line. The query runs once, in the Join of the check;
            // reading it a second time would try to take the gifts again. Both sides of the check
            // keep the order of the dictionary.
            var had = gifts.Where(gift => gift.Value()).Select(gift => gift.Key);
            Assert.Equal((start, isDue ? string.Join(", ", gifts.Keys) : ""), (start, string.Join(", ", had)));
        }
    }

    [Fact]
    public void The_present_for_coming_back_comes_once_for_each_absence()
    {
        GameSystem.Config.Set(AttendanceModule.NO_GIFTS, "False");
        (string, int)[] visits = [("2026-06-10 13:00", 0), ("2027-06-10 13:00", 1), ("2026-06-10 14:00", 1), ("2027-06-10 14:00", 1), ("2027-06-15 14:00", 2)];
        // The numbers are totals. The leap of a year brings the first present, 14:00 in either
        // year is one hour after a visit and adds none, and five days later comes the second.
        foreach (var (start, presents) in visits)
        {
            StartAt(start);
            new ComebackRewardModule.Check().Request();
            Assert.Equal((start, presents), (start, ComebackRewardModule.Count));
        }
    }

    static bool IsReady(Func<Friend, DateTime> lastTime) => Post.Friends.TrueForAll(friend => HeartTransfer.GetChargeRemainTime(lastTime(friend)) == 0);

    static bool Watch(AdUnit unit)
    {
        // Has to be read before the loop, which uses up all views that the unit still allows.
        var isDue = unit.IsAvailable();
        while (unit.IsAvailable()) unit.UpdateWatchTime(isStarted: true);
        return isDue;
    }

    static bool DoTask()
    {
        var platform = (LocalPlatform)Lusk.Platform;
        platform.ShowOfferwall(_ => { });
        // Has to be read before the task begins, as doing the task changes it.
        var isDue = !platform.Offerwall.IsDoneToday;
        platform.Offerwall.BeginTask();
        platform.Ads.Running?.Advance(Advert.SECONDS);
        platform.Ads.Running?.Close();
        platform.Offerwall.Close();
        return isDue;
    }

    bool Ask(SuccessRequestBase request)
    {
        var reply = WaitFor.Reply(request);
        // A refusal ends this wait too. Success then tells whether the gift was given.
        game.Until(() => reply.IsTriggered, "waiting for the server");
        return request.Success;
    }

    /// <summary>Sets the date and logs in again, which tells the game the new date as a restart does.</summary>
    void StartAt(string localTime)
    {
        // What was taken at the old date must reach the server before the date changes and the
        // link closes.
        game.Until(() => Reports.IsJournalEmpty, "waiting for the server");
        // The text names no zone, so it is taken as local time of the machine and converted from
        // there.
        Time.UtcNow = DateTime.Parse(localTime).ToUniversalTime();
        GameSystem.FindModule<ServerModule>()!.Close();
        Finish(Chore.Execute(ConnectionModule.AssureLogin));
    }
}
