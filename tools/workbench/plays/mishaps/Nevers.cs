namespace Workbench;

/// <summary>Watches for things that must never happen, whoever plays. Each is an error, which makes the play fail.</summary>
sealed class Nevers
{
    /// <summary>The seconds between looks at the saves: code may change one a while before it asks for writing.</summary>
    const float SECONDS_BETWEEN_SAVES = 1;

    /// <summary>Buttons without handlers of their own: other code listens to every click, and knows theirs.</summary>
    static readonly string[] listeners = ["SeasonShop", "ChristmasOffer"];

    /// <summary>Screens of the town that Escape closes before it asks whether to leave.</summary>
    static readonly string[] closedFirst = ["CustomDialogCanvas", "RunwayCanvas", "BGMPlayerCanvas", "2DRoot/WorldMap"];

    bool chattedHidden, isCounterInScene, waitedUnseen, asksInFront, isArmedBehindMenu, hasMovedOn, hasTownInStage;
    float nextLookAtSaves;
    string? forgotten, behindQuestion;

    /// <summary>The dialog that had the focus in the last frame, if it took no clicks yet and had no answer.</summary>
    Dialog? unread;

    /// <summary>The moves that were left when the stage was decided.</summary>
    int? movesLeft;

    static AppStateModule.State? State => GameSystem.FindModule<AppStateModule>()?.CurrentState;

    /// <summary>Looks for such things; to be called in each frame.</summary>
    public void Look()
    {
        Tell(ref chattedHidden, IsAnybodyChatting() && AreAllHidden(), "A chat goes on while people are hidden");
        Tell(ref isCounterInScene, IsCounterInScene(), "A counter lies over the buttons of a scene");
        Tell(ref waitedUnseen, WaitsWithoutSign(), "The player waits without a sign");
        // The question goes in the frame after the one in which a screen opens or a scene begins.
        var openScreen = WildSteps.AsksToQuit() ? FindOpenScreen() : null;
        Tell(ref asksInFront, openScreen != null && openScreen == behindQuestion, "The question whether to leave lies over " + openScreen);
        behindQuestion = openScreen;
        Tell(ref isArmedBehindMenu, IsArmedBehindMenu(), "A tool is armed behind the menu");
        Tell(ref hasMovedOn, TakesMovesInVain(), "The player moves, although the stage is decided");
        LookAtAnswers();

        if (PlayClock.Now < nextLookAtSaves || SlowFrames.IsWatching) return;
        nextLookAtSaves = PlayClock.Now + SECONDS_BETWEEN_SAVES;
        Tell(ref hasTownInStage, State == AppStateModule.State.Stage && closedFirst.Any(PlayTarget.Shows), "A screen of the town lies over the stage");
        var found = SaveValues.FindForgotten();
        if (found != null && found == forgotten) EngineConsole.Error($"Nobody saves it: {found}");
        forgotten = found;
    }

    /// <summary>Checks that something answers a click on a control. One made in this frame has no filter yet, and is skipped.</summary>
    public static void Check(InputAssistant control)
    {
        if (control.MessageFilter.Length > 0 && control.Node.GetComponent<Button>() != null && control.CountHandlers() == 0 && !listeners.Contains(control.Node.Name))
            EngineConsole.Error($"Nobody answers a click on {control.Transform.GetFullName()}");
    }

    static void Tell(ref bool wasSo, bool isSo, string fault)
    {
        if (isSo && !wasSo) EngineConsole.Error(fault);
        wasSo = isSo;
    }

    static string? FindOpenScreen() => TransitionManager.OnTransition ? "a curtain"
        : State != AppStateModule.State.Town ? $"{State}"
        : GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true } ? "a scene"
        : closedFirst.FirstOrDefault(PlayTarget.Shows);

    static bool IsCounterInScene() => GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true } && PlayTarget.Shows("CutsceneCanvas/SkipButton")
        && !PlayTarget.Shows("TransitionCanvas") && EntitySystem.Get<StarStatus>() is { CurrentState: not StatusEntity.State.Hide };

    static bool IsArmedBehindMenu() => GameSystem.FindModule<ItemModule>() is { IsArmed: true }
        && GameSystem.FindModule<StageMenuCanvasController>() is { IsEnabled: true } && PlayTarget.Shows("StageMenuCanvas/StageMenu");

    /// <summary>Whether moves were used between the moment in which the last goal was sure to be reached and the celebration.</summary>
    bool TakesMovesInVain()
    {
        var left = EntitySystem.Get<Stage>() is { IsDecided: true, IsStageClearProcessing: false } stage ? stage.RemainActionCount : (int?)null;
        movesLeft = left == null ? null : movesLeft ?? left;
        return left < movesLeft;
    }

    /// <summary>Tells of a dialog that was answered before it took clicks. One that code has closed counts as unanswered.</summary>
    void LookAtAnswers()
    {
        if (unread is { IsConfirmed: true } or { CancelType: DialogCancelType.Cancel or DialogCancelType.Background })
            EngineConsole.Error($"{unread} was answered before it could be read");
        unread = DialogModule.FocusedDialog is { IsInteractable: false, IsConfirmed: false, IsCanceled: false } dialog ? dialog : null;
    }

    /// <summary>True when the town or a stage blocks the input, but the block draws nothing.</summary>
    static bool WaitsWithoutSign() => GameSystem.FindModule<InputBlockModule>() is { IsBlocked: true, Visible: false }
        && GameSystem.FindModule<AppStateModule>() is { CurrentState: AppStateModule.State.Town or AppStateModule.State.Stage };

    static bool IsAnybodyChatting() => GameSystem.FindModule<TownInteraction>()?.IsOnPlaying(InteractionType.ActiveProp) == true;

    static bool AreAllHidden() => GameSystem.FindModule<CharacterViewModule>()!.GetCharacters() is [var first, ..] && first.GetRigCharacter().Skeleton.Alpha == 0;
}
