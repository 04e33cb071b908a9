using System.Collections;

namespace Workbench;

/// <summary>The steps of a player who arrives in the town and sees what comes by itself.</summary>
static class ArrivalSteps
{
    const string PAST = "past", SCENE = "tc_";

    static readonly List<string> notices = [];

    /// <summary>
    /// "arrive [PATH] [past DIALOG...]": clicks through the hosts' scenes and closes dialogs by Escape until the town is free, or that node
    /// shows. A dialog that comes by itself makes the play fail, unless it is named as often as it comes.
    /// </summary>
    [PlayStep("arrive")]
    static PlayAction Arrive(PlayLine line)
    {
        var words = line.Words.TakeWhile(word => word != PAST).ToArray();
        var named = line.Words.Skip(words.Length + 1).ToArray();
        if (words.Length > 1 || words.Length < line.Words.Length && named.Length == 0) throw line.Wants($"a path, and perhaps '{PAST}' and names of dialogs");
        return play =>
        {
            var expected = named.ToList();
            return Arrive(play, words.FirstOrDefault(""), name =>
                name.StartsWith(SCENE) || expected.Remove(name.Split(' ')[0]) ? null : $"comes, and the play does not name it after '{PAST}'");
        };
    }

    /// <summary>
    /// Kills the game as soon as the town is free and everything saved, and arrives again. Every value that plays know must be as before,
    /// and nothing may pop up that the last run has already shown.
    /// </summary>
    [PlayStep("come-back")]
    static PlayAction ComeBack(PlayLine line) => line.Bare(play => play.TakeMemory() is { } memory ? Return(play, memory) : Go(play));

    /// <summary>As <see cref="ComeBack"/>, but the player logs out and in.</summary>
    [PlayStep("log-in-again")]
    static PlayAction LogInAgain(PlayLine line) => line.Bare(Relogin);

    /// <summary>The hosts' scenes of the last arrival, without their "tc_"; "studio" stands for the studio's notice.</summary>
    [PlayValue("notices", IsFleeting = true)]
    static string Notices() => string.Join(' ', notices.DefaultIfEmpty("none"));

    static IEnumerator Relogin(PlayRunner play)
    {
        yield return Rest(play);
        var memory = PlayMemory.Take(play.PopUps);
        Chore.Execute(GameSystem.FindModule<LogoutModule>()!.Logout(unregister: false));
        yield return play.Until(() => GameSystem.FindModule<TownCutscene>() == null, "the town stays");
        yield return Return(play, memory);
    }

    static IEnumerator Go(PlayRunner play)
    {
        yield return Rest(play);
        yield return play.Kill(PlayMemory.Take(play.PopUps));
    }

    /// <summary>Arrives, and waits until nothing has to be saved or reported any more.</summary>
    static IEnumerator Rest(PlayRunner play)
    {
        yield return Arrive(play, goal: "", _ => "comes before the town is at rest");
        yield return play.Until(() => SyncStorage.Requests.Count == 0, "the server does not confirm the last reports");
        yield return play.UntilClear(() => SaveValues.Saves() is var saves and not "written" ? $"the saves are {saves}" : null);
    }

    static IEnumerator Return(PlayRunner play, PlayMemory memory)
    {
        var seen = memory.PopUps.ToHashSet();
        yield return Arrive(play, goal: "", name => seen.Add(name) ? null : "comes again after a restart");
        yield return play.UntilClear(memory.FindDifference);
    }

    /// <param name="findFault">Tells what is wrong when a certain dialog or scene comes by itself; null for nothing.</param>
    static IEnumerator Arrive(PlayRunner play, string goal, Func<string, string?> findFault)
    {
        notices.Clear();
        yield return play.Until(() => PlayTarget.Shows("TitleCanvas/TownButton") || GameSystem.FindModule<TownCutscene>() != null, "the town does not come");
        if (PlayTarget.Shows("TitleCanvas/TownButton")) yield return InputSteps.AtNode(play, "TitleCanvas/TownButton", place => Hand.Click(place));
        yield return play.Until(() => GameSystem.FindModule<TownCutscene>() != null, "the town does not come");
        var dialogs = GameSystem.FindModule<DialogModule>()!;
        var known = Enumerable.Range(0, int.MaxValue).Select(dialogs.GetDialogAt).TakeWhile(dialog => dialog != null).ToHashSet();
        var isListKnown = IsListOpen();
        while (goal.Length > 0 ? !PlayTarget.Shows(goal) : !IsTownFree())
        {
            play.Obstacle = $"the arrival does not go on; the dialog is {DialogModule.FocusedDialog?.TemplateName ?? "none"}";
            if (GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true } scenes)
            {
                if (scenes.LastEventCutscene.Length > 0) Meet(scenes.LastEventCutscene);
                notices.Add(scenes.LastEventCutscene.Replace(SCENE, ""));
                yield return SceneSteps.Watch(play, prefix: "");
            }
            else if (DialogModule.FocusedDialog is { IsOpened: true } dialog)
            {
                if (known.Add(dialog))
                {
                    Meet(PopUps.NameOf(dialog));
                    if (dialog.TemplateName == "UI/PhotoStudioInfoDialog") notices.Add("studio");
                }
                yield return Hand.Press(KeyCode.Escape);
            }
            else if (GameSystem.FindModule<TownPopupSequenceModule>()!.AnyCustomDialogVisible())
            {
                // Of these lists and menus, only the to-do list opens by itself.
                if (!isListKnown && IsListOpen()) Meet(nameof(TownStoryDialogV2));
                isListKnown = true;
                yield return Hand.Press(KeyCode.Escape);
            }
            yield return null;
        }

        void Meet(string name)
        {
            play.BePatient();
            if (findFault(name) is { } fault) EngineConsole.Error($"{name} {fault}");
        }
    }

    static bool IsListOpen() => GameSystem.FindModule<TownStoryDialogV2>() is { IsActive: true };

    static bool IsTownFree() => TownPopupSequenceModule.IsSequenceEnd() && !GameSystem.FindModule<DialogModule>()!.AnyVisible()
        && !GameSystem.FindModule<TownCanvasController>()!.IsControlBlocked()
        && PlayTarget.Find("TownMenuCanvas/PlayStage") is { } button && PlayTarget.Cover(button, PlayTarget.Centre(button)) == null;
}
