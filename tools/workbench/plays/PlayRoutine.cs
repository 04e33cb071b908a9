using System.Collections;

namespace Workbench;

/// <summary>Runs the routine of a step, frame by frame, together with all routines that it yields.</summary>
sealed class PlayRoutine(IEnumerator routine)
{
    readonly Stack<IEnumerator> running = new([routine]);

    /// <summary>True in the middle of a gesture, when nothing else may use the mouse or keys.</summary>
    public bool IsInGesture { get; private set; }

    /// <summary>Makes a routine that does something at once, without taking a frame.</summary>
    public static IEnumerator Once(Action action)
    {
        action();
        yield break;
    }

    /// <summary>Runs the routine until it waits for the next frame; false when it has ended.</summary>
    public bool Advance()
    {
        while (running.TryPeek(out var innermost))
        {
            if (!innermost.MoveNext()) running.Pop();
            else if (innermost.Current is IEnumerator inner) running.Push(inner);
            else
            {
                IsInGesture = innermost.Current == Hand.Busy;
                if (innermost.Current is { } other && !IsInGesture)
                    throw new InvalidOperationException($"A play waits by play.Until; only a chore can wait for {other.GetType().Name}");
                return true;
            }
        }
        return false;
    }
}
