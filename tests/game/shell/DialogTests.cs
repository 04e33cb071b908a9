/*
 * Drives the dialog stack through simulated time and checks it in two ways. A listener writes
 * dialog messages, focus changes and town menu calls into the shared trace, which Told returns and
 * empties; Stack draws the order and visibility of the dialogs as a short text. The tests cover
 * waiting dialogs, children that replace a parent for a while, stackable dialogs and the handing
 * over of backgrounds. The last but one plays random sequences to find orders of calls that leave
 * something dimmed.
 */
using System.Collections;
using System.Text.RegularExpressions;

namespace Varnok.Tests;

/// <summary>Tests the messages that dialogs send, and which dialogs of a stack are visible.</summary>
public sealed partial class DialogTests : RunningShell
{
    readonly DialogModule stack;

    /// <summary>
    /// The shell gets a root with an inactive dialog canvas and the templates for the background
    /// and for the plain dialog. The listener is registered before the module, so no message of the
    /// stack is missed.
    /// </summary>
    public DialogTests() : base(
        ("Scenes/Shell", "<Scene><Node name='UIRoot' rect='true'><Canvas/><Node name='DialogCanvas' stretch='true' active='false'/></Node></Scene>"),
        ("UI/BackgroundDialog", $"<Node name='Background' stretch='true'>{DIALOG}<Node name='Image'/></Node>"),
        ("UI/Plain", $"<Node name='Plain' size='100 100'>{DIALOG}</Node>"))
    {
        GameSystem.RegisterObject(new Listener(Trace));
        stack = Register<DialogModule>();
    }

    sealed class Plain(string name) : Dialog
    {
        public bool Refuses;

        public override string TemplateName => "UI/Plain";
        public override string ToString() => name;

        /// <summary>
        /// The base setup runs first, so a refusal comes when the dialog has already been built and
        /// there is something to clear away.
        /// </summary>
        protected override bool OnSetup(RectTransform parentTr) => base.OnSetup(parentTr) && !Refuses;
    }

    /// <summary>Records the messages of all dialogs except backgrounds, before other handlers get them.</summary>
    sealed class Listener(List<string> trace)
    {
        [Handler(HandlerPriority.Initial)] void Handle(Dialog.Opening msg) => Note(msg, "opening");
        [Handler(HandlerPriority.Initial)] void Handle(Dialog.Opened msg) => Note(msg, "opened");
        [Handler(HandlerPriority.Initial)] void Handle(Dialog.InAnimationComplete msg) => Note(msg, "in");
        [Handler(HandlerPriority.Initial)] void Handle(Dialog.OutAnimationComplete msg) => Note(msg, "out");
        [Handler(HandlerPriority.Initial)] void Handle(Dialog.Confirmed msg) => Note(msg, "confirmed");
        [Handler(HandlerPriority.Initial)] void Handle(Dialog.Canceled msg) => Note(msg, "canceled");
        [Handler(HandlerPriority.Initial)] void Handle(Dialog.Closing msg) => Note(msg, "closing");
        [Handler(HandlerPriority.Initial)] void Handle(Dialog.Closed msg) => Note(msg, "closed");
        /// <summary>
        /// Focus on nothing is a message as well and is written as "none".
        /// </summary>
        [Handler] void Handle(DialogModule.Focused msg) => trace.Add("-> " + (msg.Dialog?.ToString() ?? "none"));
        [Handler] void Handle(TownMenu.SetVisibleCall msg) => trace.Add("menu " + msg.VisibleStatus);

        void Note(Dialog.DialogMessageBase msg, string what)
        {
            // Backgrounds are dialogs too and send the same messages, which would only clutter the
            // trace.
            if (msg.Dialog is not BackgroundDialog) trace.Add($"{msg.Dialog} {what}");
        }
    }

    /// <summary>
    /// Returns at once; the dialog opens during the frames that follow.
    /// </summary>
    static Plain Show(string name, DialogOptions options = DialogOptions.None, float autoClose = 0)
    {
        var dialog = new Plain(name) { Options = options, AutoClose = autoClose };
        DialogModule.Show(dialog);
        return dialog;
    }

    /// <summary>Matches two backgrounds with no visible dialog between them.</summary>
    [GeneratedRegex("#[a-z.]*#")] private static partial Regex DimmedTwice();

    /// <summary>Returns the stack from the lowest dialog up. "#" is a background, and small letters are hidden dialogs.</summary>
    string Stack()
    {
        // Positions are asked for until one is empty. For example, "#aCb" is a visible background,
        // a hidden parent A, its visible child C and a waiting B.
        var text = "";
        for (var i = 0; stack.GetDialogAt(i) is { } dialog; i++)
        {
            var letter = dialog is BackgroundDialog ? "#" : dialog.ToString()!;
            text += dialog.IsVisible ? letter : letter == "#" ? "." : letter.ToLowerInvariant();
        }
        return text;
    }

    [Fact]
    public void A_life_in_messages()
    {
        var a = Show("A", DialogOptions.AutoClose);
        // Focus and menu change within the call to Show, while the opening waits for a frame.
        Assert.Equal("-> A, menu None", Told());
        Frames(2);
        Assert.Equal("A opening", Told());
        Assert.False(a.IsInteractable);
        Seconds(0.5f);
        Assert.Equal("A in, A opened", Told());
        Assert.True(a.IsInteractable);

        // With AutoClose the answer also closes the dialog; the focus leaves at once, but the menu
        // returns only after the closing is complete.
        a.Confirm(DialogConfirmType.Ok);
        Assert.Equal("A confirmed, A closing, -> none", Told());
        Seconds(0.5f);
        Assert.Equal("A out, A closed, menu All", Told());
        Assert.Equal((true, DialogConfirmType.Ok), (a.IsConfirmed, a.ConfirmType));
        Seconds(1.1f);
        Assert.False(a.IsInitialized);
        Assert.Equal("", Stack());
        // A second Close on a dialog that is already gone must do nothing.
        a.Close();
    }

    [Fact]
    public void The_next_dialog_waits_for_its_turn_over_the_same_background()
    {
        var a = Show("A");
        Show("B");
        Seconds(0.5f);
        Assert.Equal("#Ab", Stack());
        Told();
        // Closing without an answer counts as a cancel.
        a.Close();
        Assert.Equal("A canceled, A closing, -> B", Told());
        // A is still visible 0.36 seconds after the close, and B is in its place at 0.56. B opens
        // before A is reported as closed, and the background stays throughout.
        Seconds(0.36f);
        Assert.Equal("#Ab", Stack());
        Seconds(0.2f);
        Assert.Equal("A out, B opening, A closed", Told());
        Assert.Equal("#B", Stack());
    }

    [Fact]
    public void A_child_takes_its_parents_place_for_a_while()
    {
        var a = Show("A");
        Show("B");
        Seconds(0.5f);
        // The child goes directly above its parent, below B, which has waited longer.
        var c = Show("C", DialogOptions.ChildDialog);
        Told();
        Seconds(1);
        Assert.Equal("A out, C opening, C in, C opened", Told());
        Assert.Equal("#aCb", Stack());
        c.Close();
        Seconds(1);
        // The parent comes in again without a new opening or opened message, since it has stayed
        // open all the time.
        Assert.Equal("C canceled, C closing, -> A, C out, C closed, A in", Told());
        Assert.Equal("#Ab", Stack());
        Assert.True(a.IsOpened);
    }

    [Fact]
    public void A_stackable_dialog_stays_in_sight()
    {
        var s = Show("S", DialogOptions.Stackable);
        Seconds(0.5f);
        var d = Show("D", DialogOptions.ChildDialog);
        // A stackable dialog is not hidden, so the new one loses its child option and gets a
        // background of its own.
        Assert.False(d.HasOption(DialogOptions.ChildDialog));
        Seconds(1);
        Assert.Equal("#S#D", Stack());
        d.Close();
        Seconds(1);
        Assert.Equal("#S", Stack());
        Assert.Equal(s, Dialog.CurrentDialog);
    }

    [Fact]
    public void A_child_without_a_parent_is_a_dialog_like_others()
    {
        var c = Show("C", DialogOptions.ChildDialog);
        // With nothing below it, the option is dropped, so the dialog does not look for a parent
        // later.
        Assert.False(c.HasOption(DialogOptions.ChildDialog));
        Seconds(1);
        Assert.Equal("#C", Stack());
    }

    [Fact]
    public void The_stack_counts_real_dialogs()
    {
        Assert.False(stack.IsExists(typeof(Plain)));
        var a = Show("A");
        Seconds(0.5f);
        // The type must match exactly; asking for the base class finds nothing.
        Assert.True(stack.IsExists(typeof(Plain)) && stack.IsExists(typeof(BackgroundDialog)) && !stack.IsExists(typeof(Dialog)));
        // The background is left out of the counts but has a place in the order: it is at 0 and A
        // at 1. Null has the order -1.
        Assert.Equal((1, 1, true), (stack.GetDialogCount(), stack.GetFocusableDialogCount(), stack.AnyVisible()));
        Assert.Equal((-1, 1), (stack.GetOrder(null), stack.GetOrder(a)));
        Assert.Null(stack.GetDialogAt(-1));
        Assert.Null(stack.GetDialogAt(2));
    }

    /// <summary>
    /// The times lie before, during and near the end of the opening, where the close meets
    /// different unfinished steps.
    /// </summary>
    [Theory]
    [InlineData(0.04f)]     // before it has come in
    [InlineData(0.2f)]
    [InlineData(0.44f)]
    public void A_dialog_closed_at_any_time_leaves_nothing_dimmed(float after)
    {
        var a = Show("A");
        Seconds(after);
        a.Close();
        Assert.False(a.IsInteractable);
        Seconds(1);
        Assert.Equal("", Stack());
        Assert.Null(Dialog.CurrentDialog);
        Assert.EndsWith("menu All", Told());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1f)]
    [InlineData(0.3f)]
    [InlineData(0.6f)]
    public void A_parent_comes_back_however_soon_its_child_goes(float after)
    {
        Show("A");
        Seconds(0.5f);
        var c = Show("C", DialogOptions.ChildDialog);
        Seconds(after);
        c.Close();
        Seconds(1.5f);
        Assert.Equal("#A", Stack());
        Assert.True(Dialog.CurrentDialog!.IsInteractable);
        // An interrupted animation could leave the parent at a smaller scale.
        Assert.Equal(Vector3.One, Dialog.CurrentDialog.Tr.LocalScale);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.3f)]
    public void A_dialog_that_follows_takes_over_the_background(float after)
    {
        var a = Show("A");
        Seconds(0.6f);
        a.Close();
        Seconds(after);
        Show("B");
        Seconds(0.06f);
        // B takes over the background that is fading with A instead of adding a second one; its
        // alpha must then come back to 1.
        Assert.Equal(1, EntitySystem.Count<BackgroundDialog>());
        Seconds(1);
        Assert.Equal("#B", Stack());
        Assert.Equal(1, EntitySystem.Get<BackgroundDialog>()!.Tr.GetComponent<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void One_that_closes_under_another_takes_its_background_along()
    {
        var a = Show("A", DialogOptions.Stackable);
        Seconds(0.5f);
        Show("B");
        Seconds(0.5f);
        Assert.Equal("#A#B", Stack());
        // A lies below B with its own background. Both must go, or the town would stay dimmed
        // twice under B.
        a.Close();
        Seconds(1);
        Assert.Equal("#B", Stack());
    }

    [Fact]
    public void What_wants_no_background_loses_that_of_the_one_before()
    {
        var a = Show("A");
        Seconds(0.5f);
        Show("B", DialogOptions.NoBackground);
        Show("C");
        a.Close();
        Seconds(1);
        // B is visible without a background. The dot is the hidden background of C, which waits
        // above B.
        Assert.Equal("B.c", Stack());
    }

    [Fact]
    public void One_that_comes_before_a_stackable_dialog_has_opened_shares_its_background()
    {
        Show("A", DialogOptions.Stackable);
        var b = Show("B");
        Seconds(0.5f);
        // A has not opened yet, so B hides it as it would any other dialog, and one background
        // serves both.
        Assert.Equal("#aB", Stack());
        b.Close();
        Seconds(1);
        Assert.Equal("#A", Stack());
    }

    [Fact]
    public void One_closed_while_it_comes_in_turns_back_without_a_jump()
    {
        var a = Show("A");
        Seconds(0.12f);
        var (before, steps) = (a.Tr.LocalScale.X, 0f);
        a.Close();
        for (var i = 0; i < 20; i++)
        {
            Frames(1);
            // Keeps the largest change of scale between two frames. The limits demand that the
            // dialog moves, but by no more than 0.12 in one frame.
            steps = Math.Max(steps, Math.Abs(a.Tr.LocalScale.X - before));
            before = a.Tr.LocalScale.X;
        }
        Assert.InRange(steps, 0.01f, 0.12f);
        Seconds(0.1f);
        // The close is announced at once, but the dialog first finishes coming in; a second
        // closing message then follows the way out.
        Assert.Contains("A opening, A canceled, A closing, -> none, A in, A opened, A out, A closing, A closed, menu All", Told());
    }

    [Fact]
    public void A_dialog_that_cannot_be_set_up_leaves_no_trace()
    {
        var dialog = new Plain("A") { Refuses = true };
        DialogModule.Show(dialog);
        Assert.Equal(("", ""), (Stack(), Told()));
        Assert.Equal(0, EntitySystem.Count<Dialog>());
        // A further dialog shows that the failed one does not block the stack.
        Show("B");
        Seconds(0.1f);
        Assert.Equal("#B", Stack());
    }

    [Fact]
    public void The_first_answer_counts()
    {
        var a = Show("A");
        Seconds(0.5f);
        a.Cancel(DialogCancelType.Close);
        // The cancel came first, so this answer is ignored until ResetInput clears it.
        a.Confirm(DialogConfirmType.Ok);
        Assert.Equal((true, false, DialogCancelType.Close), (a.IsCanceled, a.IsConfirmed, a.CancelType));
        a.ResetInput();
        a.Confirm(DialogConfirmType.Other);
        Assert.Equal((false, true, DialogConfirmType.Other), (a.IsCanceled, a.IsConfirmed, a.ConfirmType));
    }

    [Fact]
    public void It_closes_by_itself_in_time()
    {
        var a = Show("A", autoClose: 3);
        Frames(1);
        // With AutoClose at 3, the closing starts between 2.18 and 2.22 seconds after the first
        // frame.
        Seconds(2.18f);
        Assert.True(a.IsOpened);
        Seconds(0.04f);
        Assert.True(a.IsClosing);
    }

    [Theory]
    [InlineData(DialogOptions.None, false)]
    [InlineData(DialogOptions.CancelWhenTouchOutside, true)]
    [InlineData(DialogOptions.CancelWhenTouchOutside | DialogOptions.NoBackground, false)]
    public void A_touch_beside_it(DialogOptions options, bool cancels)
    {
        var a = Show("A", options);
        Seconds(0.1f);
        // This touch comes before the dialog has opened and is ignored for all options; the second
        // one counts only if the option is set and there is a background.
        new BackgroundDialog.Clicked().Dispatch();
        Assert.False(a.IsCanceled);
        Seconds(0.5f);
        new BackgroundDialog.Clicked().Dispatch();
        Assert.Equal(cancels, a.IsCanceled);
    }

    [Fact]
    public void However_dialogs_come_and_go_in_the_end_nothing_lies_over_the_town()
    {
        DialogOptions[] kinds = [DialogOptions.None, DialogOptions.ChildDialog, DialogOptions.NoBackground, DialogOptions.Stackable,
            DialogOptions.ChildDialog | DialogOptions.NoBackground, DialogOptions.Stackable | DialogOptions.NoBackground];
        // The seed settles the whole sequence, and failures print it with the story, so a failing
        // case can be played again.
        for (var seed = 0; seed < 1000; seed++)
        {
            var random = new Random(seed);
            List<Plain> open = [];
            List<string> story = [];
            // Dialogs are shown only in the first eight steps; after that the loop goes on until
            // all of them have been told to close.
            for (var step = 0; step < 8 || open.Count > 0; step++)
            {
                if (random.Next(8) == 0)
                {
                    // Two seconds let the animations end. Only then is the picture final, since
                    // two backgrounds may overlap during a change.
                    Seconds(2);
                    Assert.False(DimmedTwice().IsMatch(Stack()), $"{Stack()} after {seed}: {string.Join(", ", story)}");
                }
                if (step == 0 || step < 8 && random.Next(5) > 1)
                {
                    var kind = kinds[random.Next(kinds.Length)];
                    // The step gives the letter, so names run from A to H and stay one character
                    // long, as Stack and the pattern need.
                    open.Add(Show($"{(char)('A' + step)}", kind));
                    story.Add($"{open[^1]} ({kind})");
                }
                else if (open.Count > 0)
                {
                    var closed = open[random.Next(open.Count)];
                    open.Remove(closed);
                    closed.Close();
                    story.Add($"{closed} closes");
                }
                // About one step in three or more adds no frames, so several calls often fall into
                // the same moment.
                var frames = random.Next(3) == 0 ? 0 : random.Next(40);
                Frames(frames);
                story.Add($"{frames}");
            }
            Seconds(2);
            Assert.True(Stack() == "", $"{Stack()} is left of {seed}: {string.Join(", ", story)}");
            // The trace holds many menu changes; only the last one tells whether the town can be
            // used again.
            Assert.Equal("menu All", Told().Split(", ").Last(told => told.StartsWith("menu", StringComparison.Ordinal)));
        }
    }

    [Fact]
    public void Routines_wait_for_the_answer_and_the_end()
    {
        IEnumerator Ask(Dialog dialog)
        {
            yield return dialog.WaitForOpen();
            Trace.Add("ready");
            yield return dialog.WaitForInput();
            Trace.Add("answered");
            yield return dialog.WaitForClose();
            Trace.Add("over");
            // Waiting for an answer that has already been given ends at once, even after the
            // dialog has closed.
            yield return dialog.WaitForInput();
            Trace.Add("told again");
        }
        var a = Show("A", DialogOptions.AutoClose);
        Chore.Execute(Ask(a));
        Seconds(0.5f);
        Told();
        a.Cancel(DialogCancelType.Cancel);
        Seconds(0.5f);
        // The routine goes on between the cancel message and the closing, so it can react before
        // the dialog goes.
        Assert.Equal("A canceled, answered, A closing, -> none, A out, A closed, over, told again, menu All", Told());
    }
}
