/*
 * Drives the menu of a stage by clicks and Escape, from opening it to leaving the play. AskToLeave
 * is the common way in: it enters a stage, makes a move and presses the exit button, which brings
 * up the question whether to leave. Tests then answer it, change their mind or win meanwhile, and
 * compare the visible objects and the server's reports.
 */
namespace Tessaly.Tests;

public sealed class PauseMenuTests : FinishingStage
{
    const string MENU = "StageMenuCanvas/StageMenu";

    [Fact]
    public void Escape_puts_a_tool_away_and_else_opens_and_closes_the_menu()
    {
        Enter(17);
        game.Click("ScissorsButton/ItemButton");
        // One pair for each press: the first puts the scissors away and leaves the menu shut, the
        // second opens it, the third closes it.
        Assert.Equal([(false, false), (false, true), (false, false)], Enumerable.Range(0, 3).Select(_ =>
        {
            game.Press(KeyCode.Escape);
            // Gives the menu time to finish moving before the next press.
            game.Frames(30);
            return (GameSystem.FindModule<ItemModule>()!.IsArmed, RunningGame.Shows(MENU));
        }));
    }

    [Fact]
    public void The_first_stage_has_no_menu()
    {
        Enter(1);
        game.Press(KeyCode.Escape);
        Assert.False(RunningGame.Shows("StageMenuCanvas"));
        Win();
        // Checked again at the summary, where other stages do offer the menu.
        UntilSummary();
        Assert.False(RunningGame.Shows("StageMenuCanvas"));
    }

    [Fact]
    public void A_touch_on_the_board_while_it_opens_closes_it_afterwards()
    {
        Enter(12);
        game.Press(KeyCode.Escape);
        // The touch comes while the menu is still opening, so it stays visible for now and closes
        // once it has opened.
        new StageInputModule.Clicked().Dispatch();
        Assert.True(RunningGame.Shows(MENU));
        game.Frames(40);
        Assert.False(RunningGame.Shows(MENU));
    }

    [Fact]
    public void Its_switches_mute_and_show_it()
    {
        Enter(12);
        game.Click("StageMenuCanvas/MenuButton");
        game.Click("StageMenuCanvas/BGMOnButton");
        game.Click("StageMenuCanvas/FXOnButton");
        // Turns the music back on, so that the sounds alone remain muted and the two switches
        // prove independent.
        game.Click("StageMenuCanvas/BGMOffButton");
        Assert.Equal((false, true, true), (SoundModule.IsBGMMute, SoundModule.IsSoundMute, RunningGame.Shows("StageMenuCanvas/FXOffButton")));
    }

    /// <summary>
    /// The third row has endless hearts as well, but this stage is paid with a battery, so they do
    /// not make leaving free.
    /// </summary>
    [Theory]
    [InlineData("Main_012", 0, "Heart", "Leaving now costs one heart.")]
    [InlineData("Main_012", 30, "InfiniteHeart", "Leaving now costs no heart.")]
    [InlineData("NonstopA_G01_001", 30, "Battery", "Leaving now costs one battery pack.")]
    public void Leaving_names_its_price(string stage, int endlessMinutes, string picture, string text)
    {
        // Has to happen before the question opens, which shows the price valid at that moment.
        if (endlessMinutes > 0) Heart.AddInifiniteTime(TimeSpan.FromMinutes(endlessMinutes));
        AskToLeave(stage);
        Assert.Equal((true, text), (RunningGame.Shows("StageQuitDialog/Cost/" + picture), RunningGame.TextOf("StageQuitDialog/ContentText")));
    }

    [Fact]
    public void With_an_event_at_stake_leaving_takes_two_answers_and_Escape_keeps_the_play()
    {
        GameSystem.Dispatcher.RegisterMethods(new LosingEvent());
        AskToLeave();
        // CancelButton is the answer that leaves. With an event at stake its first click shows the
        // warning and the dialog stays open.
        game.Click("DialogCanvas/CancelButton");
        Assert.True(RunningGame.Shows("InfoBubble"));
        game.Press(KeyCode.Escape);
        game.Frames(60);
        Assert.Equal((null, false, false), (Dialog.CurrentDialog, Stage.IsFinished, RunningGame.Shows("InfoBubble")));

        // The question starts afresh after Escape, so it takes two clicks again.
        game.Click("StageMenuCanvas/ExitButton");
        game.Click("DialogCanvas/CancelButton");
        game.Click("DialogCanvas/CancelButton");
        Await<StagePrepareDialog>();
        Assert.Equal(["started", "given up"], Reports);
    }

    [Fact]
    public void A_win_takes_the_place_of_the_question_and_its_summary_can_be_left_by_the_menu()
    {
        var question = AskToLeave();
        Win();
        // Nobody answers the question; the win itself has to close it, or it would stand before
        // the summary.
        game.Until(() => question.IsClosed, "the question goes by itself");
        UntilSummary();
        game.Click("StageMenuCanvas/MenuButton");
        game.Click("StageMenuCanvas/ExitButton");
        UntilTown();
        Assert.Equal(["started", "won"], Reports);
    }

    /// <summary>
    /// The move matters: before the first one, leaving costs nothing and the server hears of no
    /// play.
    /// </summary>
    BasicDialog AskToLeave(string stage = "Main_012")
    {
        Enter(12, stage);
        Stage.ConsumeActionCount(1);
        game.Click("StageMenuCanvas/MenuButton");
        game.Click("StageMenuCanvas/ExitButton");
        return Await<BasicDialog>();
    }
}
