/*
 * Checks what the Escape key does in the town: when it asks whether to quit, when it cancels a
 * dialog and when it has to be ignored. The constructor brings a new game into the town before
 * each test. The tests then press the key at a chosen moment and look at Dialog.CurrentDialog or
 * at IsCanceled of the dialog they opened.
 */
namespace Tessaly.Tests;

public sealed class EscapeTests : IDisposable
{
    readonly RunningGame game = new();

    public EscapeTests()
    {
        game.StartUp();
        game.GoTo(AppStateModule.State.Town, new AppStateModule.StartTownCall());
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void It_asks_whether_to_quit_and_a_second_one_means_no()
    {
        game.Press(KeyCode.Escape);
        game.Frames(60);
        var question = Dialog.CurrentDialog!;
        Assert.True(question.IsOpened);
        game.Press(KeyCode.Escape);
        Assert.True(question.IsCanceled);
        game.Frames(60);
        Assert.Null(Dialog.CurrentDialog);
    }

    [Fact]
    public void It_does_nothing_while_a_curtain_moves()
    {
        new AppStateModule.ExitCall().Dispatch();
        // Presses the key again and again until the town is left, so the whole way out is covered
        // and not just one moment. Nothing else in the loop moves the game on, so it relies on
        // Press to do so.
        while (RunningGame.State == AppStateModule.State.Town)
        {
            game.Press(KeyCode.Escape);
            Assert.Null(Dialog.CurrentDialog);
        }
    }

    [Fact]
    public void It_asks_nothing_during_a_scene()
    {
        var scene = new TownCutsceneData();
        scene.AddAction(new TownCutsceneSpawnAction { CharacterId = "ziriz", Position = new(3.7f, 2.2f) });
        scene.AddAction(new TownCutsceneSpeechAction { CharacterId = "ziriz", Content = "Hello." });
        GameSystem.FindModule<TownCutscene>()!.Play(scene, isFirst: true, isLast: true, useSkipButton: true, useAutoPlayToggle: true, funcOnEnd: null);
        // The cursor tells that the speech has been reached, so the key falls into the middle of
        // the scene.
        game.Until(() => RunningGame.Shows("CursorImage"), "waiting for the line");
        game.Press(KeyCode.Escape);
        Assert.Null(Dialog.CurrentDialog);
    }

    [Fact]
    public void It_asks_nothing_once_a_stage_was_started()
    {
        new AppStateModule.StartStageCall { PlayInfo = StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, 1)! }.Dispatch();
        game.Until(() => Dialog.CurrentDialog is StagePrepareDialog { IsOpened: true }, "waiting for the dialog");
        Dialog.CurrentDialog!.Confirm(DialogConfirmType.Ok);
        while (RunningGame.State == AppStateModule.State.Town)
        {
            game.Press(KeyCode.Escape);
            // The dialog before the stage may still be the current one while it closes, so null
            // would be too strict. Only a BasicDialog, the kind that asks whether to quit, is
            // ruled out.
            Assert.False(Dialog.CurrentDialog is BasicDialog);
        }
    }

    [Fact]
    public void It_answers_no_dialog_that_only_opens()
    {
        var dialog = BasicDialog.Show("Text", "Yes", DialogOptions.AutoClose);
        // A dialog can be seen before it takes clicks. A press in between has to be lost, not kept
        // for later.
        game.Until(() => dialog.IsVisible, "waiting for the dialog");
        game.Press(KeyCode.Escape);
        Assert.False(dialog.IsCanceled);
        game.Until(() => dialog.IsInteractable, "waiting until it takes clicks");
        game.Press(KeyCode.Escape);
        Assert.True(dialog.IsCanceled);
    }

    [Fact]
    public void It_answers_no_dialog_that_nobody_has_seen()
    {
        var first = BasicDialog.Show("First", "Yes", DialogOptions.AutoClose);
        var second = BasicDialog.Show("Second", "Yes", DialogOptions.AutoClose);
        game.Frames(60);
        game.Press(KeyCode.Escape);
        // Follows the first press at once, when the second dialog has not been on the screen yet.
        // Only the press after another 60 frames may cancel that one.
        game.Press(KeyCode.Escape);
        Assert.Equal((true, false), (first.IsCanceled, second.IsCanceled));
        game.Frames(60);
        game.Press(KeyCode.Escape);
        Assert.True(second.IsCanceled);
    }
}
