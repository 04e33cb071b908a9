using System.Collections;

namespace Tessaly.Tests;

/// <summary>Lets a routine of the game fail once, when it goes on after its first wait.</summary>
static class PlantedFailure
{
    public const string MESSAGE = "a planted failure";

    /// <param name="name">The name of the method, in whatever class.</param>
    public static void In(string name)
    {
        IEnumerator? begun = null;
        Chore.Advancing = routine =>
        {
            if (!routine.GetType().Name.StartsWith($"<{name}>", StringComparison.Ordinal)) return;
            // What is left for the routine's end is no wait.
            if (begun == routine && routine.Current is not AtEndInstruction)
            {
                Chore.Advancing = null;
                throw new InvalidOperationException(MESSAGE);
            }
            begun = routine;
        };
    }
}
