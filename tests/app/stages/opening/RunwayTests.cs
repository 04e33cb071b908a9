/*
 * Checks the runway, the series of repeat stages for players who have passed the last main stage
 * the server allows: when it opens and closes, how its gifts are paid, and what happens if its
 * group is unknown. HearFromServer moves the limit, Arrive places the player before or behind it,
 * and Time.Skip lets the closing period run out. Progress in the series is kept in BasicStorage,
 * which the tests set directly instead of playing.
 */
using Varnok.Protocol;

namespace Tessaly.Tests;

public sealed class RunwayTests : OpeningStage
{
    const string BUTTON = "TownMenuCanvas/PlayRepeatStage";

    static StageProgressModule Progress => GameSystem.FindModule<StageProgressModule>()!;

    [Fact]
    public void It_opens_behind_the_limit_and_closes_three_days_after_the_limit_has_risen()
    {
        HearFromServer(new() { MainStageLimit = 30 });
        Arrive(stageNumber: 31);
        // The limit is sent again now that the player is behind it; the runway is then open
        // without an end.
        HearFromServer(new() { MainStageLimit = 30 });
        Assert.Equal((true, TimeSpan.MaxValue), (Progress.IsRepeatStageUnlocked, Progress.RemainTimeForRepeatStage));

        HearFromServer(new() { MainStageLimit = 31 });
        // The rise starts a countdown of three days. The rounding absorbs the time that the test
        // itself takes.
        Assert.Equal(72, Progress.RemainTimeForRepeatStage.TotalHours, precision: 2);
        game.Click(BUTTON);
        Assert.True(RunningGame.Shows("BonusLevelProgressDialog/Time"));
        // The time runs out while the dialog is open, so its button must lead to the notice and
        // not to a stage.
        Time.Skip(TimeSpan.FromDays(3));
        game.Click("BonusLevelProgressDialog/OkButton");
        Assert.Equal(I18N.GetText("desc_timeOver"), Await<ClosableDialog>().Title);
        game.Click("CloseableDialog/OkButton");
        Assert.Equal((1, false), (RunwayEndings, RunningGame.Shows(BUTTON)));
    }

    [Fact]
    public void A_limit_beyond_the_last_stage_neither_opens_a_missing_stage_nor_closes_the_runway()
    {
        Arrive(stageNumber: 81);
        HearFromServer(new() { MainStageLimit = 200 });
        // The limit of 200 is cut to 80, the last stage there is, so the player at 81 is still
        // behind it and no countdown starts.
        Assert.Equal((80, TimeSpan.MaxValue), (Progress.MainStageNumberLimit, Progress.RemainTimeForRepeatStage));
    }

    [Fact]
    public void Gifts_that_are_due_come_once_even_if_the_dialog_is_asked_for_twice_and_closed_at_once()
    {
        Arrive(stageNumber: 81);
        var coins = SyncResources.Coin;
        (BasicStorage.RepeatStageCurrent, BasicStorage.RepeatStageLast) = (9, 1);
        new PlayRepeatStageMenu.PlayCurrentStageCall().Dispatch();
        new PlayRepeatStageMenu.PlayCurrentStageCall().Dispatch();
        // Closing the dialog at once must not lose the gifts, and the doubled request must not
        // double them.
        Await<RunwayProgressDialog>().Cancel(DialogCancelType.Close);
        for (var gift = 0; gift < 2; gift++)
        {
            // Waits until the closed dialog has been removed.
            game.Frames(120);
            game.Click("BonusLevelRewardDialog/OkButton");
        }
        Assert.Equal((8, 1), (BasicStorage.RepeatStageLast, RunwayEndings));
        // Both gifts together give 700 coins and two boosters, so a gift paid twice would show in
        // these numbers.
        Assert.Equal((coins + 700, 1, 1, 0), (SyncResources.Coin, SyncResources.BoosterRnB, SyncResources.BoosterBomb, SyncResources.BoosterCube));
    }

    [Fact]
    public void Gifts_that_a_closed_series_has_not_shown_are_paid_before_the_next_begins()
    {
        HearFromServer(new() { MainStageLimit = 30 });
        Arrive(stageNumber: 31);
        var coins = SyncResources.Coin;
        // Seven are cleared, and the second gift is for the seventh.
        BasicStorage.RepeatStageCurrent = 8;
        HearFromServer(new() { MainStageLimit = 31 });
        Time.Skip(TimeSpan.FromDays(3));
        Arrive(stageNumber: 32);
        // With the old series over, this check pays the gift still owed and then starts the new
        // series at 1 with nothing shown.
        Progress.CheckRepeatStageUnlock();
        Assert.Equal((1, 0, coins + 700), (BasicStorage.RepeatStageCurrent, BasicStorage.RepeatStageLast, SyncResources.Coin));
    }

    [Fact]
    public void A_group_that_the_game_lacks_gives_way_to_its_own_and_backing_out_is_told()
    {
        Arrive(stageNumber: 81);
        BasicStorage.RepeatStageGroup = "RepeatS09";
        game.Click(BUTTON);
        game.Click("BonusLevelProgressDialog/OkButton");
        Assert.Equal("RepeatS01_001", Await<StagePrepareDialog>().PlayInfo.StageId);
        foreach (var line in (string[])["Cannot find stage", "Failed OpenStage", "Try OpenStage Fallback"]) game.Problems.Expect(line);
        // Only the increase is compared, since the earlier steps may already have counted.
        var endings = RunwayEndings;
        game.Click("StagePrepareDialog/CloseButton");
        Assert.Equal(endings + 1, RunwayEndings);
    }
}
