using System.Collections;

namespace Workbench;

/// <summary>Lets a routine of the game fail once, when it goes on after its first wait.</summary>
static class PlantedFailure
{
    public const string MESSAGE = "a planted failure";

    /// <param name="name">The name of the method, in whatever class.</param>
    public static void In(string name)
    {
        HashSet<IEnumerator> begun = [];
        Chore.Advancing = routine =>
        {
            // What is left for the routine's end is no wait.
            if (!routine.GetType().Name.StartsWith($"<{name}>", StringComparison.Ordinal) || begun.Add(routine) || routine.Current is AtEndInstruction) return;
            Chore.Advancing = null;
            throw new InvalidOperationException(MESSAGE);
        };
    }

    /// <summary>"fail PlayItemFly": the next routine of that name fails, to show who goes on. Its error doesn't make the play fail.</summary>
    [PlayStep("fail")]
    static PlayAction Fail(PlayLine line) => line.Rest.Length > 0 ? play => Fail(play, line.Rest) : throw line.Wants("the name of a method");

    static IEnumerator Fail(PlayRunner play, string name)
    {
        play.Excuse($"{nameof(InvalidOperationException)}: {MESSAGE}", "InternalName: ");
        In(name);
        yield break;
    }
}
