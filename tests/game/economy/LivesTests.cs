/*
 * Checks how lives, battery packs and timed boosters are worked out from saved values and the
 * clock. Most tests go through LogIn, which writes counts and ticks into the static fields of
 * BasicStorage and then dispatches the message that makes the game modules take them up. After
 * that a test uses, reserves or adds something, or moves the time on, and reads the static members
 * of Heart, BatteryPack or InfiniteBooster. The saved values have to be set before the message, or
 * the login works with the old ones.
 */
using Varnok.Model;
using Varnok.Protocol;

namespace Varnok.Tests;

/// <summary>Tests lives, battery packs and boosters with a time limit, by the server's clock.</summary>
public sealed class LivesTests : RunningShell
{
    const int DAY = 86400;

    public LivesTests() : base(("Scenes/Shell", "<Scene/>"))
    {
        Register<StorageModule<BasicStorage>>();
        Register<TimeModule>();
        Register<Heart>();
        Register<BatteryPack>();
        Register<InfiniteBooster>();
    }

    /// <summary>
    /// Both halves are read anew at each use, so a comparison sees the state after the last step.
    /// </summary>
    static (int Count, int SecondsLeft) Lives => (Heart.CurrentState.Count, Heart.GetChargeRemainTime());

    /// <summary>
    /// One life takes 1800 seconds and five are a full count. 4000 seconds hold two periods and 400
    /// seconds more, so 3 becomes 5 and 1400 seconds are left. A day is exactly 48 periods, so the
    /// capped absence leaves a whole period, and the 100 seconds beyond it don't show. A tick in
    /// the future counts as no time passed.
    /// </summary>
    [Theory]
    [InlineData(3, 1799, 3, 1)]
    [InlineData(3, 1800, 4, 1800)]
    [InlineData(3, 4000, 5, 1400)]
    [InlineData(2, 10 * DAY + 100, 5, 1800)]    // an absence counts for a day at most
    [InlineData(5, 4000, 5, 0)]
    [InlineData(3, -100, 3, 1800)]              // the clocks differ a little
    [InlineData(3, -400 * DAY, 3, 1800)]        // saved in a wrong year
    public void Lives_come_back_while_the_game_is_closed(int saved, int secondsAgo, int count, int secondsLeft)
    {
        LogIn(saved, secondsAgo);
        Assert.Equal((count, secondsLeft), Lives);
    }

    /// <summary>
    /// Ten days are 480 whole periods of 1800 seconds, so only the extra 100 count towards the next
    /// pack: 1700 seconds, or 28:20. With a limit of one day, as for lives, the text would be
    /// 30:00.
    /// </summary>
    [Fact]
    public void Packs_count_the_whole_absence()
    {
        LogIn(2, 10 * DAY + 100);
        Assert.Equal((5, "28:20"), (BatteryPack.CurrentCount, BatteryPack.GetChargeRemainTimeString()));
    }

    /// <summary>
    /// 600 seconds of a period have passed at the login. Going from 5 to 4 starts a fresh 1800,
    /// while from 4 to 3 the running period keeps its 1200. A count of 8 drops to 5, which is still
    /// full, so no period begins. With 0 the use is refused and nothing changes.
    /// </summary>
    [Theory]
    [InlineData(5, 4, 1800)]
    [InlineData(4, 3, 1200)]
    [InlineData(8, 5, 1200)]
    [InlineData(0, 0, 1200)]
    public void Only_a_use_that_breaks_a_full_count_begins_a_new_period(int before, int after, int secondsLeft)
    {
        LogIn(before, secondsAgo: 600);
        Assert.Equal(before > 0, Heart.Use(1));
        Assert.Equal((after, secondsLeft), Lives);
    }

    [Fact]
    public void A_life_comes_back_while_the_game_runs_and_is_saved()
    {
        LogIn(1, secondsAgo: 1798);
        // The period ends two seconds into this run. The file is read right afterwards, so the
        // save must be done by then too.
        Seconds(3.5f);
        Assert.Contains("\"HeartCount\": 2", File.ReadAllText(new BasicStorage().FullPath));
    }

    [Fact]
    public void A_reservation_of_a_killed_game_is_spent_and_none_is_lost_before_the_login()
    {
        BasicStorage.HeartCount = 3;
        // Before the login a reservation leaves the saved count alone. The login then settles it:
        // 3 becomes 2, and as 3 wasn't full, the period runs on with 1200 seconds left.
        Heart.ReserveUse = true;
        Assert.Equal(3, BasicStorage.HeartCount);
        LogIn(3, secondsAgo: 600);
        Assert.Equal(((2, 1200), false), (Lives, Heart.ReserveUse));
    }

    [Theory]
    [InlineData(true, 3), InlineData(false, 2)]
    public void A_play_costs_its_life_unless_it_is_won(bool isWon, int left)
    {
        LogIn(3, secondsAgo: 600);
        Heart.ReserveUse = true;
        // Settling clears the reservation in both cases, and cancel only decides whether the life
        // is taken. The period isn't touched, as the count was below full before.
        Heart.CheckAndUseReserved(cancel: isWon);
        Assert.Equal(((left, 1200), false), (Lives, Heart.ReserveUse));
    }

    [Fact]
    public void The_last_life_is_not_there_twice_unless_lives_are_infinite()
    {
        LogIn(1, secondsAgo: 0);
        Heart.ReserveUse = true;
        // The only life is already reserved, so a second play can't count on it.
        Assert.False(Heart.CanUse(1));
        Heart.AddInifiniteTime(TimeSpan.FromMinutes(10));
        new Inventory().Add(ServerItem.NewInfiniteItem(ServerItemType.InfiniteHeart, 60));
        // The 10 minutes and the item's 60 add up to 70. While they run, settling a reservation
        // takes no life, so the count stays 1.
        Heart.CheckAndUseReserved(cancel: false);
        Assert.Equal((1, 70 * 60, false), (Lives.Count, Heart.GetInfiniteRemainTime(), Heart.ReserveUse));
        Time.Skip(TimeSpan.FromMinutes(71));
        Assert.False(Heart.IsInfinite());
    }

    [Fact]
    public void Another_account_has_its_own_lives()
    {
        LogIn(1, secondsAgo: 0);
        StorageModule.MakeDefault<BasicStorage>();
        // LogIn left both counts at 1. The storage goes back to its defaults first, and after the
        // message both read as full.
        new LogoutModule.AccountCleared().Dispatch();
        Assert.Equal((5, 5), (Lives.Count, BatteryPack.CurrentCount));
    }

    [Theory]
    [InlineData(0, ServerItemType.InfiniteBoosterRnB)]
    [InlineData(1, ServerItemType.InfiniteBoosterCube)]
    [InlineData(2, ServerItemType.InfiniteBoosterBomb)]
    public void An_infinite_booster_grows_while_it_runs_and_begins_anew_after_its_end(int slot, ServerItemType type)
    {
        GameSystem.Dispatcher.RegisterHandler<InfiniteBooster.InfiniteBoosterAdded>(msg => Trace.Add($"{msg.BoosterIndex}"));
        var hour = TimeSpan.FromHours(1);
        // This hour is given before the login and has no effect: only the two later ones send a
        // message and add up to 7200 seconds.
        InfiniteBooster.AddInfiniteTime(type, hour);
        LogIn(5, secondsAgo: 0);
        InfiniteBooster.AddInfiniteTime(type, hour);
        InfiniteBooster.AddInfiniteTime(type, hour);
        Assert.Equal([$"{slot}", $"{slot}"], Trace);
        var secondsLeft = Enumerable.Range(0, 3).Select(i => InfiniteBooster.GetInfiniteRemainTime(InfiniteBooster.TranslateInfiniteItem(i)));
        Assert.Equal(Enumerable.Range(0, 3).Select(i => i == slot ? 7200 : 0), secondsLeft);
        Time.Skip(3 * hour);
        Assert.False(InfiniteBooster.IsInfiniteTime(type));
        // The old time ended two of these hours ago. The new hour counts from now and not from
        // that end, so exactly 3600 seconds are left.
        InfiniteBooster.AddInfiniteTime(type, hour);
        Assert.Equal(3600, InfiniteBooster.GetInfiniteRemainTime(type));
    }

    [Fact]
    public void What_is_endless_outlasts_a_kill_right_after_it_was_given()
    {
        LogIn(5, secondsAgo: 0);
        var hour = TimeSpan.FromHours(1);
        Heart.AddInifiniteTime(hour);
        InfiniteBooster.AddInfiniteTime(ServerItemType.InfiniteBoosterCube, hour);
        // Nothing here asks for a save, so giving the time must have done so itself. Once the
        // writes are finished, the static end times are wiped as by a new process, and only the
        // file can bring them back.
        StorageModule.FinishSaves();
        BasicStorage.InfiniteHeartEndTime = BasicStorage.InfiniteBoosterCubeEndTime = default;
        new BasicStorage().Load();
        Assert.Equal((3600, 3600), (Heart.GetInfiniteRemainTime(), InfiniteBooster.GetInfiniteRemainTime(ServerItemType.InfiniteBoosterCube)));
    }

    static void LogIn(int count, int secondsAgo)
    {
        // Hearts and packs get the same count and tick, so one login can test either. A negative
        // secondsAgo puts the tick into the future.
        BasicStorage.HeartCount = BasicStorage.BatteryPackCount = count;
        BasicStorage.LastHeartChargeTick = BasicStorage.LastBatteryPackChargeTick = Time.UtcNow.AddSeconds(-secondsAgo).Ticks;
        new Scouter.BatchModeStarted().Dispatch();
    }
}
