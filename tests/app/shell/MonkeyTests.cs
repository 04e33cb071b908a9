namespace Tessaly.Tests;

/// <summary>Somebody who clicks on whatever is there at any moment, and presses Escape in between, while dialogs come from everywhere.</summary>
public sealed class MonkeyTests : IDisposable
{
    const int ROUNDS = 30, ACTIONS = 20;

    readonly RunningGame game = new();
    readonly List<string> actions = [];
    Random random = null!;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(33)]
    public void Wild_clicks_never_lock_the_player_out(int seed)
    {
        random = new Random(seed);
        game.StartUp();
        for (var round = 0; round < ROUNDS; round++)
        {
            for (var i = 0; i < ACTIONS; i++)
            {
                Act();
                game.Frames(random.Next(3) == 0 ? random.Next(60) : random.Next(6));
            }
            game.Until(() => RunningGame.IsAt(RunningGame.State) || IsPreparing() || LeaveOutsideScreen(), $"after {string.Join(", ", actions.TakeLast(ACTIONS))}");
            game.Frames(90);
            // A dialog that waited for another's end may be on its way just now.
            for (var patience = 120; FindFault() != null && patience > 0; patience--) game.Frames(1);
            Assert.True(FindFault() is null && game.Problems.Count == 0, string.Join("\n", [FindFault(), .. game.Problems, .. actions.TakeLast(ACTIONS), ControlListing.Dump()]));
        }
    }

    /// <summary>The way into a stage waits for the player.</summary>
    static bool IsPreparing() => GameSystem.FindModule<DialogModule>()!.IsExists(typeof(StagePrepareDialog));

    /// <summary>The store's sheet and an advert keep the game blocked until the player is done with them.</summary>
    bool LeaveOutsideScreen()
    {
        if (RunningGame.Shows("StoreCanvas") || RunningGame.Shows("AdvertCanvas")) game.Press(KeyCode.Escape);
        return false;
    }

    /// <summary>What is wrong on a screen that has come to rest.</summary>
    static string? FindFault()
    {
        var stack = GameSystem.FindModule<DialogModule>()!;
        var dimmed = 0;
        for (var i = 0; stack.GetDialogAt(i) is { } entry; i++)
        {
            if (entry is BackgroundDialog) dimmed++;
            // It stays in sight, dimmed once more, under what comes over it.
            if (entry.HasOption(DialogOptions.Stackable) && entry is { IsFocused: false, IsVisible: true }) dimmed--;
        }
        if (DialogModule.FocusedDialog is StageSummaryDialog) return null;
        if (DialogModule.FocusedDialog is { } dialog) return dialog is { IsVisible: true, IsInteractable: true } && dimmed == 1 ? null : $"{dialog} has the focus behind {dimmed} veils, but cannot be answered";
        if (dimmed > 0) return "dimmed without a dialog";
        // Settings, to-do list and mail box take the menu's place.
        if (RunningGame.State != AppStateModule.State.Town || RunningGame.Shows("CustomDialogCanvas/Background")) return null;
        if (GameSystem.FindModule<TownStoryDialogV2>()!.IsBusy) return null;
        return GameSystem.FindModule<TownMenu>()!.GetMenuState(MenuType.PlayStage) == MenuEntity.State.Show ? null : "the town's menu is gone";
    }

    void Act()
    {
        var controls = ControlListing.Collect();
        controls.RemoveAll(control => LeavesGame(control.Path));
        switch (random.Next(100))
        {
            case < 15:
                Note("Escape");
                game.Press(KeyCode.Escape);
                break;
            case < 20:
                var options = (DialogOptions)random.Next(8) | DialogOptions.AutoClose;
                Note("a dialog: " + options);
                BasicDialog.Show("A dialog", "Yes", options);
                break;
            case 20:
                Note("the account is gone");
                new LogoutModule.AccountCleared().Dispatch();
                break;
            case var _ when controls.Count > 0:
                Click(controls[random.Next(controls.Count)].Path);
                break;
        }
    }

    /// <summary>The yes to the town's question, which may still stand on the board.</summary>
    static bool LeavesGame(string path) => DialogModule.FocusedDialog is BasicDialog question
        && question.Content == I18N.GetText("desc_gameEndDesc") && path.EndsWith("OkButton", StringComparison.Ordinal);

    /// <summary>Once or twice; something else may lie there by then.</summary>
    void Click(string path)
    {
        Note(path);
        for (var i = random.Next(2); i >= 0 && !LeavesGame(path) && PlayTarget.Find(path) is { } node; i--)
        {
            Input.Inject(new(InputKind.PointerDown) { Position = PlayTarget.Centre(node) });
            game.Frames(random.Next(2));
            Input.Inject(new(InputKind.PointerUp) { Position = PlayTarget.Centre(node) });
            game.Frames(1);
        }
    }

    void Note(string action) => actions.Add($"{RunningGame.State}: {action}");
}
