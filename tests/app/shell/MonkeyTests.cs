namespace Tessaly.Tests;

/// <summary>Tests the game with random clicks and the Escape key, while dialogs open from everywhere.</summary>
public sealed class MonkeyTests : IDisposable
{
    const int ROUNDS = 30, ACTIONS = 20;

    static readonly string[] inPlaceOfTheMenu = ["CustomDialogCanvas/Background", "TownPanel/RegionIcons", "RunwayCanvas", "WardrobeCanvas"];

    readonly List<string> actions = [];
    RunningGame game = null!;
    Random random = null!;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(33)]
    public void Wild_clicks_never_lock_the_player_out(int seed)
    {
        game = new();
        game.StartUp();
        Rage(seed);
    }

    [Theory]
    [InlineData(1), InlineData(6), InlineData(8)]
    public void Nor_do_they_where_everything_is_open(int seed)
    {
        game = new(withEvents: true, withOffers: true, withMail: true);
        game.StartUp();
        GameSystem.FindModule<LuskModule>()!.ConnectToSns(QoSnsType.FaceBook, addAppleLoginType: false);
        QuestsLine.ClearQuestsUpTo("q013005");
        AccountLine.Win(24 + seed);
        Rage(seed);
    }

    void Rage(int seed)
    {
        random = new Random(seed);
        for (var round = 0; round < ROUNDS; round++)
        {
            for (var i = 0; i < ACTIONS; i++)
            {
                Act();
                game.Frames(random.Next(3) == 0 ? random.Next(60) : random.Next(6));
            }
            game.Until(() => RunningGame.IsAt(RunningGame.State) || IsPreparing() || LeaveOutsideScreen(), $"after {string.Join(", ", actions.TakeLast(ACTIONS))}");
            game.Frames(90);
            // A dialog that has waited for another one to close may just be opening.
            for (var patience = 120; FindFault() != null && patience > 0; patience--) game.Frames(1);
            Assert.True(FindFault() is null && game.Problems.Count == 0, string.Join("\n", [FindFault(), Stack(), .. game.Problems, .. actions.TakeLast(ACTIONS), ControlListing.Dump()]));
        }
    }

    /// <summary>Whether the dialog before a stage is open, which waits for the player.</summary>
    static bool IsPreparing() => GameSystem.FindModule<DialogModule>()!.IsExists(typeof(StagePrepareDialog));

    /// <summary>Closes the store's sheet and adverts, which block the game until the player is done. Always returns false.</summary>
    bool LeaveOutsideScreen()
    {
        if (RunningGame.Shows("StoreCanvas") || RunningGame.Shows("AdvertCanvas")) game.Press(KeyCode.Escape);
        return false;
    }

    static string Stack()
    {
        var stack = GameSystem.FindModule<DialogModule>()!;
        var entries = Enumerable.Range(0, 99).Select(stack.GetDialogAt).TakeWhile(entry => entry != null);
        return "from below: " + string.Join(", ", entries.Select(entry => $"{entry!.GetType().Name} {(entry.IsVisible ? "seen" : "hidden")}"));
    }

    /// <summary>Returns what is wrong on a screen that has come to rest; null if nothing is.</summary>
    static string? FindFault()
    {
        var stack = GameSystem.FindModule<DialogModule>()!;
        var isDimmed = false;
        var veils = 0;
        for (var i = 0; stack.GetDialogAt(i) is { } entry; i++)
        {
            if (!entry.IsVisible) continue;
            veils = entry is BackgroundDialog ? veils + 1 : 0;
            isDimmed |= veils > 0;
            if (veils > 1) return "dimmed twice";
        }
        if (DialogModule.FocusedDialog is StageSummaryDialog) return null;
        if (DialogModule.FocusedDialog is { } dialog) return dialog is { IsVisible: true, IsInteractable: true } && veils == 0 ? null : $"{dialog} has the focus, but cannot be answered";
        if (isDimmed) return "dimmed without a dialog";
        // Other screens replace the menu: settings, to-do list, mailbox, cutscenes, the map and the wardrobe.
        if (RunningGame.State != AppStateModule.State.Town || Array.Exists(inPlaceOfTheMenu, RunningGame.Shows)) return null;
        if (GameSystem.FindModule<TownCutscene>()!.IsOnPlaying || !TownPopupSequenceModule.IsSequenceEnd()) return null;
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

    /// <summary>Whether a click would confirm that the player leaves the game. The town's question may still be open in a stage.</summary>
    static bool LeavesGame(string path) => DialogModule.FocusedDialog is BasicDialog question
        && question.Content == I18N.GetText("desc_gameEndDesc") && path.EndsWith("OkButton", StringComparison.Ordinal);

    /// <summary>Clicks once or twice. Something else may be there at the second click.</summary>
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
