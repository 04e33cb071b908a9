/*
 * Feeds wins, losses and used pieces to the event modules and checks what they make of them. A
 * test sets the schedule with Announce, usually lets the modules take it up with Arrive, and then
 * either dispatches a bare message (End, Play) or drives the game into a stage and out again with
 * ArriveFromHere. Results are read from the modules' counters, from the text of the loss warning,
 * or from the dialog templates an arrival returns. An arrival also uses up what it shows, so the
 * number and order of arrivals matter.
 */
using Varnok.Common;

namespace Tessaly.Tests;

/// <summary>Tests what counts for an event and what doesn't.</summary>
public sealed class EventRuleTests : RunningEvents
{
    const string SPECIAL = SpecialCostumeEventModule.EVENT_TYPE, RUNWAY = "RepeatS01";

    static StagePlayInfo Stage(string group, int number) => StagePlayInfo.CreateFrom(group, number)!;

    /// <summary>
    /// The answer is read from the query object as soon as Query returns, so handlers have to fill
    /// in TextId synchronously. An empty text means that nothing would be lost.
    /// </summary>
    static string TextOfLoss(StageData play)
    {
        var query = new EventManagerModule.CheckEventProgressLossQuery { StageData = play };
        query.Query();
        return query.TextId;
    }

    [Fact]
    public void A_warning_names_what_is_lost_with_this_very_stage()
    {
        Announce(Row("days", CostumeDesignEventModule.EVENT_TYPE), Row("boxes", MagicBoxEventModule.EVENT_TYPE));
        Arrive();
        using var play = new Play(Stage(StagePlayInfo.MAIN_GROUP, 26));
        Assert.Equal("", TextOfLoss(play.Data));
        // The steps share one stage and nothing in the test takes the used bomb back. The expected
        // texts therefore also show which event is named first: the boxes before the design days
        // after a win, and the butterflies before the design days after giving up.
        play.Use(UserRecordType.UseBomb, 1);
        Assert.Equal("desc_makingCostumeDesign_8", TextOfLoss(play.Data));
        new StagePlayStateModule.PlayResultUpdated { Result = FinishType.Success }.Dispatch();
        Assert.Equal("desc_boxMagicLosing_1", TextOfLoss(play.Data));
        new StagePlayStateModule.PlayResultUpdated { Result = FinishType.Giveup }.Dispatch();
        Module<ButterflyCollectingEventModule>().StartEvent("hunt", TimeModule.UtcNow(), TimeModule.UtcNow().AddDays(1));
        play.Use(UserRecordType.UseButterfly, 1);
        Assert.Equal("desc_butterflyLosing_1", TextOfLoss(play.Data));

        // The events are still running and the same pieces are used, so the empty text comes from
        // the stage's group alone.
        using var runway = new Play(Stage(RUNWAY, 1));
        runway.Use(UserRecordType.UseBomb, 1);
        runway.Use(UserRecordType.UseButterfly, 1);
        Assert.Equal("", TextOfLoss(runway.Data));
    }

    [Fact]
    public void No_warning_once_the_event_is_over()
    {
        Announce(Row("boxes", MagicBoxEventModule.EVENT_TYPE), Row("days", CostumeDesignEventModule.EVENT_TYPE));
        Arrive();
        using var play = new Play(Stage(StagePlayInfo.MAIN_GROUP, 26));
        new StagePlayStateModule.PlayResultUpdated { Result = FinishType.Success }.Dispatch();
        play.Use(UserRecordType.UseBomb, 1);
        // Rows end after 24 hours by default, so 25 hours pass both ends. The win and the bomb
        // would each give a warning otherwise, and no arrival is needed to silence them.
        Time.Skip(TimeSpan.FromHours(25));
        Assert.Equal("", TextOfLoss(play.Data));
    }

    [Fact]
    public void The_boxes_give_what_their_number_promises_and_nothing_once_the_event_is_over()
    {
        Announce(Row("boxes", MagicBoxEventModule.EVENT_TYPE));
        Arrive();
        var boxes = Module<MagicBoxEventModule>();
        List<string> gifts = [];
        for (var win = 1; win <= 7; win++)
        {
            new StagePlayStateModule.PlayResultUpdated { Result = FinishType.Success }.Dispatch();
            gifts.Add(Gifts());
        }
        // Read each text as cubes, butterflies, bombs, turns: the fourth win gives 1, 1, 1 and 3,
        // the fifth raises the turns to 5, and further wins add nothing.
        Assert.Equal(["1000", "1100", "1110", "1113", "1115", "1115", "1115"], gifts);
        Time.Skip(TimeSpan.FromHours(25));
        // The gifts drop to zero by the clock, while the level keeps counting all 7 wins, beyond
        // the fifth, where the gifts stop growing.
        Assert.Equal(("0000", 7), (Gifts(), boxes.BonusLevel));

        string Gifts() => $"{boxes.BonusCubeCount}{boxes.BonusButterflyCount}{boxes.BonusBombCount}{boxes.BonusTurnCount}";
    }

    [Fact]
    public void The_boxes_show_themselves_after_a_stage_that_has_opened_or_closed_one()
    {
        Announce(Row("boxes", MagicBoxEventModule.EVENT_TYPE));
        Arrive();
        // Stops one win short of the last box, so that the first success below opens it and the
        // second has none left to open. The first failure then closes boxes and the second finds
        // nothing to close.
        for (var win = 1; win < MagicBoxEventModule.BOX_COUNT; win++) End(StagePlayInfo.MAIN_GROUP, FinishType.Success);
        FinishType[] results = [FinishType.Success, FinishType.Success, FinishType.Fail, FinishType.Fail];
        // Select runs while the assertion reads the values, so the four stages are played in order
        // and each starts from the boxes the previous one left.
        Assert.Equal(["MagicBoxDialog", "", "MagicBoxDialog", ""], results.Select(result =>
        {
            game.GoTo(AppStateModule.State.Stage, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = Stage(StagePlayInfo.MAIN_GROUP, 26) });
            End(StagePlayInfo.MAIN_GROUP, result);
            return ArriveFromHere();
        }));
    }

    [Fact]
    public void Main_and_runway_wins_bring_the_special_costume_nearer_and_each_threshold_has_its_notice()
    {
        Announce(Row("specialCostume1", SPECIAL, args: "stageClear=5"));
        Assert.Equal("SpecialCostumeEventDialog", Arrive());
        // Five wins, of which the nonstop stage doesn't count. With the failure ignored as well,
        // that leaves 4 of the 5 in the arguments.
        foreach (var group in (string[])[StagePlayInfo.MAIN_GROUP, RUNWAY, "NonstopA_G01", StagePlayInfo.MAIN_GROUP, StagePlayInfo.MAIN_GROUP]) End(group, FinishType.Success);
        End(StagePlayInfo.MAIN_GROUP, FinishType.Fail);
        Assert.Equal(4, Module<SpecialCostumeEventModule>().StageClearCount);
        // An arrival shows one notice at a time. The wins have left three waiting, so three
        // arrivals open the dialog and the fourth stays quiet.
        Assert.Equal(["SpecialCostumeEventDialog", "SpecialCostumeEventDialog", "SpecialCostumeEventDialog", ""], Enumerable.Range(0, 4).Select(_ => Arrive()));
    }

    [Fact]
    public void Special_pieces_count_in_won_main_stages_and_are_told_of_once_on_a_day_with_a_win()
    {
        // Ends long after the 24 hours skipped below, so that the last quiet arrival is due to a
        // day without a win and not to the end of the event.
        Announce(Row("days", CostumeDesignEventModule.EVENT_TYPE, toHour: 99));
        Arrive();
        Assert.Equal("", Play(RUNWAY, 1, pieces: 5, isWon: true));
        Assert.Equal("", Play(StagePlayInfo.MAIN_GROUP, 26, pieces: 3, isWon: false));
        Assert.Equal("MakingCostumeDesignInfoDialog", Play(StagePlayInfo.MAIN_GROUP, 26, pieces: 4, isWon: true));
        // Only the 4 pieces of the won main stage are counted, not the 5 of the runway or the 3 of
        // the stage that was left. A second arrival on the same day shows nothing.
        Assert.Equal((4, ""), (Module<CostumeDesignEventModule>().RemainUsedBombCount, Arrive()));
        Time.Skip(TimeSpan.FromHours(24));
        Assert.Equal("", Arrive());

        // Leaves the stage before a win is celebrated, which must count all the same.
        string Play(string group, int number, int pieces, bool isWon)
        {
            game.GoTo(AppStateModule.State.Stage, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = Stage(group, number) });
            UserRecord.Increase(UserRecordType.UseBomb, pieces);
            if (isWon) new Stage.DevForceFinish { Success = true }.Dispatch();
            return ArriveFromHere();
        }
    }

    [Fact]
    public void Main_and_runway_wins_count_for_the_tailor_class()
    {
        Announce(Row("class", TailorClassEventModule.EVENT_TYPE));
        Arrive();
        // The count accumulates over the three stages: main makes it 1, runway 2, and the nonstop
        // stage leaves it at 2.
        Assert.Equal([1, 2, 2], ((StagePlayInfo[])[Stage(StagePlayInfo.MAIN_GROUP, 26), Stage(RUNWAY, 1), Stage("NonstopA_G01", 1)]).Select(stage =>
        {
            game.GoTo(AppStateModule.State.Stage, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = stage });
            new Stage.DevForceFinish { Success = true }.Dispatch();
            ArriveFromHere();
            return Module<TailorClassEventModule>().TailorClassWinCount;
        }));
    }

    [Fact]
    public void The_event_that_ends_first_stands_first_in_its_group()
    {
        // The row that ends later is listed first, so the order of the rows can't produce the
        // expected result. A higher priority stands further in front.
        Announce(Row("boxes", MagicBoxEventModule.EVENT_TYPE, toHour: 30), Row("class", TailorClassEventModule.EVENT_TYPE, toHour: 20));
        Arrive();
        Assert.True(EntitySystem.Get<TailorClassEventMenu>()!.GetPriority() > EntitySystem.Get<MagicBoxEventMenu>()!.GetPriority());
    }

    [Fact]
    public void The_design_days_wait_until_the_hunt_has_been_concluded()
    {
        // Started directly in the module, without a row, so the schedule announced next neither
        // lists nor ends the hunt.
        Module<ButterflyCollectingEventModule>().StartEvent("hunt", TimeModule.UtcNow(), TimeModule.UtcNow().AddDays(1));
        Announce(Row("days", CostumeDesignEventModule.EVENT_TYPE));
        Arrive();
        Assert.Null(Module<CostumeDesignEventModule>().EventId);
        Module<ButterflyCollectingEventModule>().ClearEventData();
        Arrive();
        Assert.Equal("days", Module<CostumeDesignEventModule>().EventId);
    }

    [Fact]
    public void A_class_that_follows_another_begins_after_the_goodbye_and_shows_the_next_costume()
    {
        Announce(Row("first", TailorClassEventModule.EVENT_TYPE));
        Assert.Equal("TailoringClassInfoDialog", Arrive());
        Announce(Row("second", TailorClassEventModule.EVENT_TYPE));
        // Goodbye and introduction come in the same arrival, in this order.
        Assert.Equal("CloseableDialog TailoringClassInfoDialog", Arrive());
        var tailor = Module<TailorClassEventModule>();
        // Right after the change there is no next costume to show. It takes a win and a further
        // arrival.
        Assert.Null(tailor.NextRewardSprite);
        tailor.AddWinCount();
        Arrive();
        Assert.NotNull(tailor.NextRewardSprite);
    }

    [Fact]
    public void The_season_shop_opens_by_itself_once()
    {
        Announce(Row("shop", LimitedCostumeMenu.EVENT_TYPE));
        LimitedCostumeMenu.NeedAutoPopUp = true;
        // The array is filled from left to right, so these are two arrivals in a row, and the
        // first one uses up the request to open.
        Assert.Equal(["HalloweenEventDialog_V2", ""], [Arrive(), Arrive()]);
    }

    [Fact]
    public void A_win_pays_season_coins_by_the_kind_of_its_stage_while_the_shop_is_open()
    {
        StagePlayInfo[] stages = [Stage(StagePlayInfo.MAIN_GROUP, 26), Stage(StagePlayInfo.MAIN_GROUP, 24), Stage(RUNWAY, 1), Stage("NonstopA_G01", 1)];
        Announce(Row("shop", LimitedCostumeMenu.EVENT_TYPE));
        // The amount depends on the stage and not only on its group: main stage 24 pays twice as
        // much as main stage 26.
        Assert.Equal([10, 20, 10, 0], stages.Select(Module<EventScheduleModule>().GetStageRewardSeasonCoin));
        Announce();
        Assert.Equal(0, Module<EventScheduleModule>().GetStageRewardSeasonCoin(stages[0]));
    }

    /// <summary>
    /// Only reports an outcome. No stage has to be running, and modules that listen to other
    /// messages, such as PlayResultUpdated, don't hear of it.
    /// </summary>
    static void End(string group, FinishType result) => new StageFinishDirect.StageTotallyFinished { StageGroup = group, FinishType = result }.Dispatch();

    /// <summary>A stage that exists only as data.</summary>
    sealed class Play : IDisposable
    {
        readonly StageDomain domain = new();

        public Play(StagePlayInfo info)
        {
            // Setup comes before the message, so that handlers of Initialized find the stage's
            // info already in the domain's data.
            Data.Setup(info);
            new StageDomain.Initialized { Domain = domain }.Dispatch();
        }

        public StageData Data => domain.StageData;

        /// <summary>
        /// The record belongs to the player and not to this object. Call it after constructing the
        /// stage that is meant and before constructing another.
        /// </summary>
        public void Use(UserRecordType record, int count) => UserRecord.Increase(record, count);
        public void Dispose() => Data.Cleanup();
    }
}
