using System.Collections;

namespace Varnok;

/// <summary>The base for the steps of cutscenes and interactions.</summary>
public abstract class ScriptAction
{
    /// <summary>Seconds of game time before the action begins its work.</summary>
    public float Delay;

    private protected static CharacterViewModule? People => GameSystem.FindModule<CharacterViewModule>();
    private protected static GridMap? Grid => SceneNodeEx.Find<GridMap>("2DRoot/GridMap");

    /// <summary>Waits until all chores have ended, done or cancelled. Ends in the very step in which the last of them does.</summary>
    internal static IEnumerator UntilEnded(params List<Chore> chores)
    {
        while (chores.Find(chore => chore.IsExecuting) is { } running) yield return WaitFor.Chore(running);
    }

    /// <summary>Reads or writes the keys that follow "Type", in the order of the file.</summary>
    internal abstract void Members(SavedMembers file);

    private protected static Character? FindCharacter(string characterId) => People?.FindCharacter(characterId);

    private protected static IEnumerator Walk(Character walker, PointF goal, bool useCellCenter, bool noAnim) =>
        walker.PlayMove(useCellCenter ? GridMap.CenterOf(new(goal)) : goal, noAnim);

    private protected static string LineOf(string content, CharacterSpeech.ContentType type) =>
        type == CharacterSpeech.ContentType.Id ? I18N.GetText(content) : content;

    private protected IEnumerator WaitDelay(bool instantApply = false)
    {
        if (!instantApply && Delay > 0) yield return WaitFor.GameSeconds(Delay);
    }
}
