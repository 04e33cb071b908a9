namespace Workbench;

/// <summary>What must not be at any moment, whoever plays. Each is an error, and so fails the play.</summary>
sealed class Nevers
{
    /// <summary>Whoever changes a save may take a while to ask for its writing, such as the frames of an animation.</summary>
    const float SECONDS_BETWEEN_SAVES = 1;

    /// <summary>These hear every click and know their own, so that no handler counts as theirs.</summary>
    static readonly string[] listeners = ["SeasonShop", "ChristmasOffer"];

    bool playedScene, asked, chattedHidden;
    float nextLookAtSaves;
    string? forgotten;

    /// <summary>To be called in each frame.</summary>
    public void Look()
    {
        // Whoever presses Escape just before a scene has the question over it.
        var playsScene = GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true };
        var asks = WildSteps.AsksToQuit();
        if (asks && !asked && playsScene && playedScene) EngineConsole.Error("A question whether to leave comes during a scene");
        (playedScene, asked) = (playsScene, asks);

        var chatsHidden = IsAnybodyChatting() && AreAllHidden();
        if (chatsHidden && !chattedHidden) EngineConsole.Error("A chat goes on while people are hidden");
        chattedHidden = chatsHidden;

        if (PlayClock.Now < nextLookAtSaves || SlowFrames.IsWatching) return;
        nextLookAtSaves = PlayClock.Now + SECONDS_BETWEEN_SAVES;
        var found = SaveValues.FindForgotten();
        if (found != null && found == forgotten) EngineConsole.Error($"Nobody saves it: {found}");
        forgotten = found;
    }

    /// <summary>For what somebody is about to click. One that has come in this frame has no filter yet.</summary>
    public static void Check(InputAssistant control)
    {
        if (control.MessageFilter.Length > 0 && control.Node.GetComponent<Button>() != null && control.CountHandlers() == 0 && !listeners.Contains(control.Node.Name))
            EngineConsole.Error($"Nobody answers a click on {control.Transform.GetFullName()}");
    }

    static bool IsAnybodyChatting() => GameSystem.FindModule<TownInteraction>()?.IsOnPlaying(InteractionType.ActiveProp) == true;

    static bool AreAllHidden() => GameSystem.FindModule<CharacterViewModule>()!.GetCharacters() is [var first, ..] && first.GetRigCharacter().Skeleton.Alpha == 0;
}
