using System.Collections;

namespace Workbench;

/// <summary>Runs the routine of a step frame by frame, with all routines that it yields.</summary>
sealed class PlayRoutine(IEnumerator routine)
{
    readonly Stack<IEnumerator> running = new([routine]);

    /// <summary>Nothing else may use the mouse or the keys now.</summary>
    public bool IsInGesture { get; private set; }

    /// <summary>The routine of a step that takes no time.</summary>
    public static IEnumerator Once(Action action)
    {
        action();
        yield break;
    }

    /// <summary>Goes on until the routine waits for the next frame; false when it has ended.</summary>
    public bool Advance()
    {
        while (running.TryPeek(out var innermost))
        {
            if (!innermost.MoveNext()) running.Pop();
            else if (innermost.Current is IEnumerator inner) running.Push(inner);
            else
            {
                IsInGesture = innermost.Current == Hand.Busy;
                return true;
            }
        }
        return false;
    }
}
