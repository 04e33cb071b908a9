/*
 * Follows a season of the photo studio from the first visit through its phases to its payment.
 * Tests announce a season, bring the player to the town and enter the studio by the map or by
 * running MoveToEventRegion as a chore, while a loop clicks through cutscenes and closes dialogs.
 * Progress isn't earned by playing but written straight into the data manager and BasicStorage, so
 * both have to agree on the season before the step under test.
 */
namespace Tessaly.Tests;

public sealed class StudioTests : RunningEvents
{
    static NonstopEventModule Studio => Module<NonstopEventModule>();

    [Fact]
    public void Another_event_that_begins_brings_the_player_back_into_the_studio_and_keeps_the_way_out()
    {
        var season = Row("season", NonstopEventDataManager.EVENT_TYPE);
        Announce(season);
        Assert.Contains("PhotoStudioInfoDialog", Arrive());
        // Gives the studio a place to return to that can be told from the town's usual one. The
        // Back button has to lead here at the end, even after the hunt has come in between.
        Module<TownModule>().LoadScene("ComicBookStore");
        game.Frames(30);
        WatchUntilDone(Chore.Execute(Studio.MoveToEventRegion));

        // Lists the running season again, as it would end if it were missing from the new
        // schedule.
        Announce(season, Row("hunt", ButterflyCollectingEventModule.EVENT_TYPE));
        var hunt = Module<ButterflyCollectingEventModule>();
        Assert.True(hunt.CheckEvent());
        WatchUntilDone(Chore.Execute(hunt.DevCommand_OpenDialog));
        Assert.Equal(("free", "season", "1-1"), (StoryValues.Town(), Studio.CurrentEventId, RunningGame.TextOf("PlayNonstopEvent/Text")));

        game.Click("TownMenuCanvas/Back");
        game.Until(() => Module<TownModule>().CurrentRegionId == "ComicBookStore" && StoryValues.Town() == "free", "on the way back");
    }

    [Fact]
    public void Each_season_has_other_stages_and_only_one_that_was_entered_opens_without_the_server()
    {
        var seasons = Module<NonstopEventDataManager>();
        Announce(Row("first", NonstopEventDataManager.EVENT_TYPE));
        var group = seasons.CurrentProgress.Group;
        Announce(Row("second", NonstopEventDataManager.EVENT_TYPE));
        // Groups follow each other in a ring: after the last one comes group 0.
        Assert.Equal((group + 1) % NonstopEventDataManager.EVENT_GROUP_COUNT, seasons.CurrentProgress.Group);
        // After a loss the phase begins again with the same stages.
        seasons.CurrentProgress.IsStageFailed = true;
        seasons.ResetLevel();
        Assert.Equal((group + 1) % NonstopEventDataManager.EVENT_GROUP_COUNT, seasons.CurrentProgress.Group);

        Assert.True(Studio.IsEventReady());
        Module<ServerModule>().Close();
        Assert.False(Studio.IsEventReady());
        // Noting the season as played is what makes it ready while the server is closed. The note
        // must carry the id of the current season.
        BasicStorage.LastPlayedNonstopEventSeason = "second";
        Assert.True(Studio.IsEventReady());
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_phase_that_was_cleared_before_the_season_ended_is_paid_with_its_end(bool isCleared)
    {
        Announce(Row("season", NonstopEventDataManager.EVENT_TYPE));
        Arrive();
        var progress = Module<NonstopEventDataManager>().CurrentProgress;
        (progress.Level, progress.IsStageCleared) = (NonstopEventDataManager.EVENT_PHASE_LEVEL_COUNT[0] - 1, isCleared);
        // The progress stands on the last level of the first phase, as levels count from 0. Only
        // IsStageCleared differs between the two cases.
        BasicStorage.LastPlayedNonstopEventSeason = "season";
        Announce();
        // Both arrivals are over once the array is built, and Select only searches their texts.
        // The second one shows that the gift isn't paid twice.
        var gifts = new[] { Arrive(), Arrive() }.Select(shown => shown.Contains("RewardDialog"));
        Assert.Equal([isCleared, false], gifts);
        Assert.Equal(isCleared ? 1 : 0, BasicStorage.ReceivedNonstopEventRewards.Count);
    }

    [Theory]
    [InlineData("GainPhaseClearReward"), InlineData("Handle")]
    public void The_photographer_leaves_and_the_next_phase_begins_though_the_gift_or_his_way_out_has_failed(string routine)
    {
        Announce(Row("season", NonstopEventDataManager.EVENT_TYPE));
        Arrive();
        var progress = Module<NonstopEventDataManager>().CurrentProgress;
        (progress.Level, progress.IsStageCleared) = (NonstopEventDataManager.EVENT_PHASE_LEVEL_COUNT[0] - 1, true);
        BasicStorage.LastPlayedNonstopEventSeason = "season";
        var isPlanted = false;
        var visit = Chore.Execute(Studio.MoveToEventRegion);
        game.Until(() =>
        {
            if (Module<TownCutscene>().IsOnPlaying) new TownCutscene.ForegroundClicked().Dispatch();
            // Without isPlanted the wait could end before any dialog has opened, with the failure
            // never set.
            if (DialogModule.FocusedDialog is not { IsOpened: true } dialog) return isPlanted && !visit.IsExecuting && !Studio.IsEnterProcessRunning();
            // Planted at the first open dialog, so that the visit gets this far undisturbed, and
            // before Close, which lets the routine go on towards the gift and the way out.
            if (!isPlanted) PlantedFailure.In(routine);
            isPlanted = true;
            dialog.Close();
            return false;
        }, "waiting for the end of the phase");
        game.Problems.Expect(PlantedFailure.MESSAGE);
        // No character is left on the screen, and the progress has moved from the last level of
        // phase 0 to the first level of phase 1.
        Assert.Equal((0, 1, 0), (EntitySystem.Count<UICharacterEffect>(), progress.Phase, progress.Level));
    }

    [Fact]
    public void The_gift_of_the_day_waits_until_the_photographer_has_said_hello()
    {
        Announce(Row("season", NonstopEventDataManager.EVENT_TYPE));
        Arrive();
        // Allowed only after the arrival, which would otherwise show the gift itself.
        GameSystem.Config.Set(AttendanceModule.NO_GIFTS, "False");
        Module<WorldMapModule>().Open();
        game.Frames(60);
        game.Click($"RegionIcons/{NonstopEventModule.EVENT_REGION_ID}/Image");
        game.Until(() => Module<TownCutscene>().IsOnPlaying, "on the way to the studio");
        // Gives the gift time to come too early. Nobody clicks the scene on meanwhile, so it must
        // still be playing with no dialog open.
        game.Frames(120);
        Assert.Equal((true, null), (Module<TownCutscene>().IsOnPlaying, DialogModule.FocusedDialog));
        game.Until(() =>
        {
            if (Module<TownCutscene>().IsOnPlaying) new TownCutscene.ForegroundClicked().Dispatch();
            return DialogModule.FocusedDialog is DailyRewardDialog;
        }, "waiting for the gift");
    }

    [Fact]
    public void The_gift_of_the_day_waits_for_the_first_scene_in_the_showroom_also_when_a_dialog_has_held_both_up()
    {
        Arrive();
        // Makes the first scene due again, so that scene and gift both wait when the player enters
        // the showroom.
        BasicStorage.MannequinRegionCutscenePlayed = false;
        GameSystem.Config.Set(AttendanceModule.NO_GIFTS, "False");
        Module<WorldMapModule>().Open();
        game.Frames(60);
        game.Click($"RegionIcons/{TownModule.SHOWROOM_REGION_ID}/Image");
        game.Until(() => Module<TownModule>().CurrentRegionId == TownModule.SHOWROOM_REGION_ID, "on the way to the showroom");
        // Holds up scene and gift together. When it closes, the scene has to go first.
        var dialog = BasicDialog.Show("", "OK", DialogOptions.AutoClose);
        game.Until(() => dialog.IsOpened && !Module<WorldMapModule>().IsWorldMapOpened(), "waiting for the dialog");
        game.Frames(60);
        dialog.Close();
        game.Until(() => Module<TownCutscene>().IsOnPlaying, "waiting for the scene");
        game.Frames(120);
        Assert.Equal((true, null), (Module<TownCutscene>().IsOnPlaying, DialogModule.FocusedDialog));
    }

    [Fact]
    public void Whoever_opens_the_map_on_the_way_to_the_studio_finds_its_buttons_there()
    {
        Announce(Row("season", NonstopEventDataManager.EVENT_TYPE));
        Arrive();
        Module<WorldMapModule>().Open();
        // The map is still open when the move begins, which is the case that could leave the
        // studio without its buttons.
        WatchUntilDone(Chore.Execute(Studio.MoveToEventRegion));
        Assert.Equal(("free", true, true), (StoryValues.Town(), Studio.IsInStudio, RunningGame.Shows("TownMenuCanvas/PlayNonstopEvent")));
    }

    /// <summary>
    /// Waits for the chore and for the studio's own enter process, as a chore like the hunt's
    /// dialog can be done while the player is still being brought into the studio. Dialogs are
    /// closed without being noted, so use Arrive where their templates matter.
    /// </summary>
    void WatchUntilDone(Chore chore)
    {
        game.Until(() =>
        {
            if (Module<TownCutscene>().IsOnPlaying) new TownCutscene.ForegroundClicked().Dispatch();
            if (DialogModule.FocusedDialog is { IsOpened: true } dialog) dialog.Close();
            return !chore.IsExecuting && !Studio.IsEnterProcessRunning();
        }, "waiting for scenes and dialogs");
        // Lets the menus settle before the caller looks at them.
        game.Frames(60);
    }
}
