using System.Collections;

namespace Workbench;

/// <summary>The steps of plays for the developers' version of the game.</summary>
static class DeveloperSteps
{
    /// <summary>"command TestLog": runs a developers' command, as if it had been sent from outside.</summary>
    [PlayStep("command")]
    static PlayAction Command(PlayLine line)
    {
        var text = line.Text("a developer command");
        return play => play.Until(() => GameSystem.CommandManager.FindCommand(new ArgLine(text)[0]) != null && GameSystem.CommandManager.Execute(text), "there is no such command");
    }

    /// <summary>"linked": waits for the developer's link, sends reports, and offers a command "Say" that sets the value "heard".</summary>
    [PlayStep("linked")]
    static PlayAction Linked(PlayLine line) => line.Bare(OfferToLink);

    [PlayValue("heard", IsFleeting = true)]
    static string Heard() => GameSystem.FindModule<Listener>()?.Heard ?? "";

    static IEnumerator OfferToLink(PlayRunner play)
    {
        yield return play.Until(() => GameSystem.FindModule<EditorCommandClient>() is { IsConnected: true }, "the link is down");
        GameSystem.RegisterModule(new Listener(), groupId: null, ModulePriority.Default);
        GameSystem.Watcher.EnableReporting = true;
    }

    sealed class Listener : Module
    {
        public string Heard { get; private set; } = "";

        [DevCommand("Play")]
        void Say(string words, int number)
        {
            Heard = words;
            DebugOptions.Int01.Value = number;
        }
    }
}
