namespace Workbench;

/// <summary>Watches for things that must never happen, whoever plays. Each is an error, which makes the play fail.</summary>
sealed class Nevers
{
    /// <summary>The seconds between looks at the saves: code may change one a while before it asks for writing.</summary>
    const float SECONDS_BETWEEN_SAVES = 1;

    /// <summary>Buttons without handlers of their own: other code listens to every click, and knows theirs.</summary>
    static readonly string[] listeners = ["SeasonShop", "ChristmasOffer"];

    bool playedScene, asked, chattedHidden, waitedUnseen;
    float nextLookAtSaves;
    string? forgotten;

    /// <summary>Looks for such things; to be called in each frame.</summary>
    public void Look()
    {
        // Only a question that opens during a scene is wrong: one that was opened by Escape just before may lie above it.
        var playsScene = GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true };
        var asks = WildSteps.AsksToQuit();
        if (asks && !asked && playsScene && playedScene) EngineConsole.Error("A question whether to leave comes during a scene");
        (playedScene, asked) = (playsScene, asks);

        var chatsHidden = IsAnybodyChatting() && AreAllHidden();
        if (chatsHidden && !chattedHidden) EngineConsole.Error("A chat goes on while people are hidden");
        chattedHidden = chatsHidden;

        var waitsUnseen = WaitsWithoutSign();
        if (waitsUnseen && !waitedUnseen) EngineConsole.Error("The player waits without a sign");
        waitedUnseen = waitsUnseen;

        if (PlayClock.Now < nextLookAtSaves || SlowFrames.IsWatching) return;
        nextLookAtSaves = PlayClock.Now + SECONDS_BETWEEN_SAVES;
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

    /// <summary>True when the town or a stage blocks the input, but the block draws nothing.</summary>
    static bool WaitsWithoutSign() => GameSystem.FindModule<InputBlockModule>() is { IsBlocked: true, Visible: false }
        && GameSystem.FindModule<AppStateModule>() is { CurrentState: AppStateModule.State.Town or AppStateModule.State.Stage };

    static bool IsAnybodyChatting() => GameSystem.FindModule<TownInteraction>()?.IsOnPlaying(InteractionType.ActiveProp) == true;

    static bool AreAllHidden() => GameSystem.FindModule<CharacterViewModule>()!.GetCharacters() is [var first, ..] && first.GetRigCharacter().Skeleton.Alpha == 0;
}
