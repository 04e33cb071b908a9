/*
 * Advance runs one step of a routine and notes what it waits for. It puts those that wait for the
 * end of the frame into atEnd itself; its callers Start and RunEndOfFrame put the others into
 * running, where RunFrame picks them up. A stopped routine is only marked as done and leaves its
 * list later, so lists don't shrink while a loop walks them.
 */
using System.Collections;

namespace Engine;

/// <summary>Runs the routines of components: most once a frame, those that wait for <see cref="EndOfFrame"/> after drawing.</summary>
internal static class Routines
{
    static readonly List<EngineRoutine> running = [];
    /// <summary>
    /// Two lists that swap roles: a routine that waits for the end of the frame again goes into
    /// atEnd while ending is being walked, and so runs once per frame.
    /// </summary>
    static List<EngineRoutine> atEnd = [], ending = [];
    static EngineRoutine? current;
    /// <summary>
    /// Counts endings; RunFrame only compares it with an earlier value, so it needs no reset.
    /// </summary>
    static int ended;

    public static EngineRoutine Start(ScriptComponent owner, IEnumerator steps)
    {
        var routine = new EngineRoutine(owner, steps);
        if (owner.IsDestroyed || !owner.Node.ActiveInHierarchy)
        {
            EngineConsole.Error($"{owner}: no routine can start while the node is switched off");
            routine.IsDone = true;
            return routine;
        }
        // The first step runs before Start returns, so the caller may get a routine that is
        // already done.
        Advance(routine);
        if (!routine.IsDone && routine.Wait is not EndOfFrame) running.Add(routine);
        return routine;
    }

    public static void StopAllOf(ScriptComponent owner)
    {
        StopAllOf(owner, running);
        StopAllOf(owner, atEnd);
        StopAllOf(owner, ending);
        // During its first step a routine is in none of the lists, and can only be found here.
        if (current is { } routine && ReferenceEquals(routine.Owner, owner)) Stop(routine);
    }

    static void StopAllOf(ScriptComponent owner, List<EngineRoutine> routines)
    {
        // Goes by number, since a routine that is stopped may start another one in its "finally".
        for (var i = 0; i < routines.Count; i++)
            if (ReferenceEquals(routines[i].Owner, owner))
                Stop(routines[i]);
    }

    static void Stop(EngineRoutine routine)
    {
        if (routine.IsDone) return;
        routine.IsDone = true;
        ended++;
        // A routine that stops itself is still running, and its steps can't be disposed meanwhile.
        if (current != routine && routine.Steps is IDisposable steps) Guard.Call(steps, static s => s.Dispose());
    }

    public static void RunFrame()
    {
        // Runs again when a routine has ended, so that those that waited for it go on in the same frame.
        int before;
        do
        {
            before = ended;
            for (var i = 0; i < running.Count; i++)
                if (running[i] is { IsDone: false } routine && IsDue(routine))
                    Advance(routine);
            // Those that now wait for the end of the frame are already in atEnd, and would
            // otherwise be in two lists.
            running.RemoveAll(static routine => routine.IsDone || routine.Wait is EndOfFrame);
        }
        while (ended != before);
    }

    public static void RunEndOfFrame()
    {
        if (atEnd.Count == 0) return;
        (atEnd, ending) = (ending, atEnd);
        foreach (var routine in ending)
            if (!routine.IsDone)
            {
                Advance(routine);
                if (!routine.IsDone && routine.Wait is not EndOfFrame) running.Add(routine);
            }
        ending.Clear();
    }

    public static void Clear()
    {
        running.Clear();
        atEnd.Clear();
        ending.Clear();
    }

    /// <summary>
    /// After a plain yield in frame 7 a routine is not due until the count has moved on, so the
    /// repeated passes of RunFrame can't advance it twice.
    /// </summary>
    static bool IsDue(EngineRoutine routine) => routine.Wait is { } wait ? wait.IsOver : routine.Frame != Time.FrameCount;

    static void Advance(EngineRoutine routine)
    {
        // Steps can nest, as one routine may start another, so the outer one is put back
        // afterwards.
        var outer = current;
        current = routine;
        var goesOn = false;
        try
        {
            goesOn = routine.Steps.MoveNext();
            if (goesOn) routine.Wait = routine.Steps.Current switch
            {
                null => null,
                EngineWait wait => wait,
                var other => throw new InvalidOperationException($"A routine of {routine.Owner.GetType().Name} can't wait for {other.GetType().Name}"),
            };
        }
        catch (Exception exception)
        {
            // Reached also when a step yields something that can't be waited for: the routine is
            // logged and ends.
            goesOn = false;
            EngineConsole.Exception(exception);
        }
        current = outer;
        // Stopped during its own step: Stop has already counted it, and it must not enter atEnd.
        if (routine.IsDone) return;
        if (!goesOn)
        {
            routine.IsDone = true;
            ended++;
            return;
        }
        routine.Frame = Time.FrameCount;
        if (routine.Wait is EndOfFrame) atEnd.Add(routine);
    }
}
