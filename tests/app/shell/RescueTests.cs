/*
 * Makes routines of the running game throw halfway and checks that the player gets the town, its
 * buttons and its input back. A failure comes either from a routine or dialog written here that
 * throws by itself, or from PlantedFailure.In, which is given a routine's name before that routine
 * is set going. The test then runs frames until the effects are over, checks what is left on the
 * screen, and names the failure to game.Problems by its text. The order matters: plant first, act
 * second, check last.
 */
using System.Collections;

namespace Tessaly.Tests;

/// <summary>Tests that everything a routine has taken from the player is given back when it fails.</summary>
public sealed class RescueTests : RunningEvents
{
    [Fact]
    public void Whatever_a_routine_held_when_it_failed_is_given_back()
    {
        // Break throws in the same step in which it shows the dialog, so the dialog outlives the
        // routine that opened it and has to be closed by a click.
        Chore.Execute(Break());
        Opened<StubbornDialog>();
        game.Click("BasicDialog/OkButton");
        AssertTownIsFree();
        // Two failures are expected, one from the routine and one from the closing animation that
        // the click sets off.
        game.Problems.Expect("a broken flow");
        game.Problems.Expect("a broken way out");

        // Takes hold of the buttons, the town canvas, the curtain, the input and a dialog in turn,
        // and gives none of them back itself. A new kind of hold belongs before the throw, or it
        // isn't tested.
        static IEnumerator Break()
        {
            TownHud.SetVisible("broken", isVisible: false);
            TownCanvasController.SetBlockStatus("broken", status: true);
            yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
            InputBlockModule.BlockWaiting();
            DialogModule.Show(new StubbornDialog { Content = "?", OkButton = "OK" });
            throw new InvalidOperationException("a broken flow");
        }
    }

    [Fact]
    public void A_guided_step_that_nobody_can_finish_any_more_ends()
    {
        TownTutorial.GetModule()!.Play(TownTutorial.Kind.RunwayMileageHelpPopup);
        Chore.Execute(Fail());
        // Until gives up after 3600 frames, so a step that never ends fails the test instead of
        // hanging it.
        game.Until(() => !TownTutorial.IsRunning(), "waiting for the end of the step");
        AssertTownIsFree();
        game.Problems.Expect("a broken screen");

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("a broken screen");
        }
    }

    [Fact]
    public void An_arrival_that_fails_comes_to_its_end()
    {
        PlantedFailure.In("PlaySequence");
        Arrive();
        AssertTownIsFree();
        game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_world_map_that_fails_while_it_opens_or_closes_can_be_left(bool isOpening)
    {
        // The same routine name serves both cases, and only the moment of planting differs. With
        // true it is planted before Open, so the flight in fails. With false the map gets 90
        // frames to open first, and the flight that Escape starts is the one to fail.
        if (isOpening) PlantedFailure.In("Fly");
        Module<WorldMapModule>().Open();
        game.Frames(90);
        if (!isOpening) PlantedFailure.In("Fly");
        game.Press(KeyCode.Escape);
        game.Until(() => Chore.Advancing == null, "waiting for the failure");
        game.Until(() => !Module<WorldMapModule>().IsWorldMapOpened(), "waiting for the town");
        AssertTownIsFree();
        game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    /// <summary>Otherwise they would be gone until the next visit.</summary>
    [Theory]
    [InlineData("UpdateHiding"), InlineData("UpdateShowing")]
    public void Buttons_and_counters_that_fail_while_they_move_come_back(string routine)
    {
        // Both cases run the same steps, hiding and then showing, so whichever of the two routines
        // is planted gets its turn.
        PlantedFailure.In(routine);
        TownHud.SetVisible("away", isVisible: false);
        game.Frames(60);
        TownHud.SetVisible("away", isVisible: true);
        game.Until(() => Chore.Advancing == null, "waiting for the failure");
        AssertTownIsFree();
        Assert.Equal("free", StoryValues.Town());
        game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Fact]
    public void A_message_that_fails_while_it_is_shown_goes_away()
    {
        PlantedFailure.In("ShowMessageChore");
        NotificationModule.ShowMessage("?");
        // No frame has run since the call, so the text must be up at once. Without this check, the
        // wait below would also pass for a message that never appeared.
        Assert.True(RunningGame.Shows("NotificationCanvas/MessageText"));
        game.Until(() => !RunningGame.Shows("NotificationCanvas/MessageText"), "waiting for the end of the message");
        game.Problems.Expect(PlantedFailure.MESSAGE);
    }

    [Fact]
    public void A_dialog_that_fails_while_it_opens_closes()
    {
        var question = Chore.Execute(Ask());
        // The caller waits for the dialog to close, and must be released even though the dialog
        // never finished opening.
        game.Until(() => question.IsDone, "waiting for the caller");
        AssertTownIsFree();
        game.Problems.Expect("a broken way in");

        static IEnumerator Ask()
        {
            var dialog = new HalfDialog { Content = "?", OkButton = "OK" };
            DialogModule.Show(dialog);
            yield return dialog.WaitForClose();
        }
    }

    [Fact]
    public void A_background_that_fails_to_appear_stays_with_its_dialog_and_goes_with_it()
    {
        PlantedFailure.In("BackgroundIn");
        var dialog = BasicDialog.Show("?", "OK", DialogOptions.AutoClose);
        game.Until(() => dialog.IsOpened && Chore.Advancing == null, "waiting for the dialog");
        game.Problems.Expect(PlantedFailure.MESSAGE);
        // A second goes by so that a background about to vanish with its failed animation would be
        // gone before the check.
        game.Frames(60);
        // Some dialogs have no button, and close at a click beside them.
        Assert.True(RunningGame.Shows("BackgroundDialog/Image"));
        game.Click("BasicDialog/OkButton");
        AssertTownIsFree();
    }

    /// <summary>A dialog whose opening animation fails.</summary>
    sealed class HalfDialog : BasicDialog
    {
        protected override IEnumerator InAnimation()
        {
            yield return null;
            throw new InvalidOperationException("a broken way in");
        }
    }

    /// <summary>A dialog that isn't closed by anybody, and whose closing animation fails.</summary>
    sealed class StubbornDialog : BasicDialog
    {
        protected override IEnumerator OutAnimation()
        {
            yield return null;
            throw new InvalidOperationException("a broken way out");
        }
    }
}
