using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class GiftTests : RunningPurse
{
    public GiftTests()
    {
        GameSystem.Config.Set(AttendanceModule.NO_GIFTS, "False");
        AccountLine.Win(stage: 8);
        game.Until(() => Reports.IsJournalEmpty, "waiting for the report");
    }

    [Fact]
    public void A_second_check_is_declined_while_the_first_claims()
    {
        var first = Check();
        var second = Check();
        Assert.Equal((true, false), (second.IsTriggered, second.Req.Success));
        Collect(first);
        Assert.Equal((true, 2100, 1), (first.Req.Success, SyncResources.Coin, UserRecord.Get(UserRecordType.GetAttendanceReward).IntArg));
    }

    [Fact]
    public void An_advert_of_another_kind_doubles_nothing()
    {
        Check();
        Opened<DailyRewardDialog>().Confirm(DialogConfirmType.Other);
        game.Frames(2);
        new AdModule.WatchFinished { AdKind = AdKind.LevelContinue, Success = true }.Dispatch();
        game.Frames(2);
        Assert.Equal(2100, SyncResources.Coin);
    }

    [Fact]
    public void The_present_for_coming_back_is_due_after_four_days_since_the_last_check()
    {
        foreach (var (hours, presents) in new[] { (95.9, 0), (95.9, 0), (96.1, 1) })
        {
            Time.Skip(TimeSpan.FromHours(hours));
            new ComebackRewardModule.Check().Request();
            game.Frames(2);
            Assert.Equal(presents, ComebackRewardModule.Count);
        }
    }

    [Fact]
    public void Whoever_plays_every_day_is_not_welcomed_back_though_the_game_never_ends()
    {
        GameSystem.Config.Set(AttendanceModule.NO_GIFTS, "True");
        for (var day = 0; day < 5; day++)
        {
            Time.Skip(TimeSpan.FromDays(1));
            game.GoTo(AppStateModule.State.Stage, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateFrom("Main", 4)! });
            game.GoTo(AppStateModule.State.Town, new AppStateModule.ExitCall());
        }
        GameSystem.Config.Set(AttendanceModule.NO_GIFTS, "False");
        new ComebackRewardModule.Check().Request();
        game.Frames(2);
        Assert.Equal(0, ComebackRewardModule.Count);
    }

    [Fact]
    public void A_gift_that_is_open_when_the_town_is_left_is_kept_and_ends_its_check()
    {
        var check = Check();
        Opened<DailyRewardDialog>();
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall());
        game.Until(() => check.IsTriggered, "waiting for the check to end");
        Assert.Equal((true, 2100), (check.Req.Success, SyncResources.Coin));
    }

    [Fact]
    public void After_a_refused_claim_none_is_tried_for_six_hours()
    {
        // The server has given today's gift, but the game doesn't remember it.
        Collect(Check());
        new AttendanceModule.StateUpdated { Solid = new() }.Dispatch();
        var refused = Check();
        game.Until(() => refused.IsTriggered && RunningGame.IsAt(AppStateModule.State.Town), "waiting for the refusal");
        Assert.Equal((false, null, "rest"), (refused.Req.Success, DialogModule.FocusedDialog, PurseValues.Bar()));

        Time.Skip(TimeSpan.FromHours(5.9));
        Assert.True(Check().IsTriggered);
        Time.Skip(TimeSpan.FromHours(0.2));
        Assert.False(Check().IsTriggered);
    }

    [Fact]
    public void A_link_that_is_lost_at_any_step_gives_no_day_twice_and_leaves_nothing_blocked()
    {
        for (var frames = 0; frames < 3; frames++)
        {
            Time.Skip(TimeSpan.FromDays(1));
            var check = Check();
            LoseLinkAfter(frames, () => check.IsTriggered);
            var days = EntitySystem.Get<FirstDailyReward>()!.LastRewardDayNumber;
            Assert.InRange(days, 0, frames + 1);
            Assert.Equal((days >= 1 ? 2100 : 2000, days >= 2 ? 4 : 3), (SyncResources.Coin, SyncResources.Eraser));
        }
    }

    [Fact]
    public void A_dress_that_the_save_has_lost_comes_back_with_the_next_login()
    {
        for (var day = 1; day <= FirstDailyReward.REWARD_DAY_NUMBER_MAX; day++)
        {
            Time.Skip(TimeSpan.FromDays(1));
            var claim = WaitFor.Reply(new FirstDailyRewardReq { LocalTime = TimeModule.Now() });
            game.Until(() => claim.IsTriggered, "waiting for the gift");
        }
        var dress = FirstDailyReward.GetRewardCostume(day: 8)!.Value;
        Assert.True(CostumeStorage.CollectCostumes.Remove(dress));
        StorageModule.SaveNow<CostumeStorage>();
        GameSystem.FindModule<ServerModule>()!.Close();
        Finish(Chore.Execute(ConnectionModule.AssureLogin));
        Assert.Contains(dress, CostumeStorage.CollectCostumes);
    }

    [Fact]
    public void Days_of_an_earlier_run_show_coins_for_the_dress_and_no_tickets()
    {
        var dialog = DailyRewardDialog.Show_FirstDailyReward(lastRewardDayNumber: 3, rewardDayNumberInPast: 8, showAdButton: false, DialogOptions.None);
        Opened<DailyRewardDialog>();
        Assert.Equal(("100", 0), (RunningGame.TextOf("D8/Coin/Text"), dialog.GetRewardItems(day: 5).Count));
        Assert.Equal("DDT-CCCC", string.Concat(Enumerable.Range(1, 8).Select(Look)));

        static char Look(int day) => new[] { "Done", "Today", "Cover" }.SingleOrDefault(mark => RunningGame.Shows($"D{day}/{mark}"), "-")[0];
    }

    static ChoreSignalReply<AttendanceModule.CheckAttendanceRequest> Check() => WaitFor.Reply(new AttendanceModule.CheckAttendanceRequest());

    void Collect(ChoreSignal check)
    {
        game.Click("ButtonArea/OkButton");
        game.Until(() => check.IsTriggered, "waiting for the check to end");
    }
}
