namespace Engine;

/// <summary>
/// Writes files on another thread, in the order of the calls, because a busy disk can take a tenth of a second for a small file. Every
/// method of <see cref="SafeFile"/> waits until these files are written, so that none finds an older version.
/// </summary>
public static class WriteQueue
{
    /// <summary>Whether this thread is just writing a file of the queue.</summary>
    [field: ThreadStatic] internal static bool IsWriting { get; private set; }

    /// <summary>Adds what this frame has changed; null when that is nothing.</summary>
    static volatile Action? addFrame;

    static readonly Action nothing = () => { };

    static volatile Task last = Task.CompletedTask;

    /// <summary>The writes of a slow disk that are still to come, with the time of each.</summary>
    static readonly Queue<(float Due, Task Writing)> late = [];

    static Func<float>? drawDelay;

    /// <summary>True when all files are written. Before that, nobody outside the program may be told of their content.</summary>
    public static bool IsEmpty => addFrame == null && last.IsCompleted;

    /// <summary>
    /// Calls <paramref name="write"/> after all earlier ones. The returned task fails with the exception that it throws. Only the main thread
    /// may call this.
    /// </summary>
    public static Task Add(Action write)
    {
        if (drawDelay != null)
        {
            last = new(() => Write(write));
            lock (late) late.Enqueue((Time.SinceStartup + drawDelay(), last));
            return last;
        }
        // A thread of its own, as the shared ones may all be reading pictures.
        return last = last.ContinueWith(_ => Write(write), CancellationToken.None, TaskContinuationOptions.LongRunning, TaskScheduler.Default);
    }

    /// <summary>Lets the end of the frame add what has changed in it. The queue isn't empty until then.</summary>
    public static void AddAtEndOfFrame(Action add) => addFrame = add;

    /// <summary>Adds what the frame has changed so far, without waiting for its end.</summary>
    public static void AddFrame()
    {
        if (addFrame is not { } add) return;
        // Until that is done, other threads must not take the queue for empty.
        addFrame = nothing;
        add();
        if (addFrame == nothing) addFrame = null;
    }

    /// <summary>Waits until all files are written that were added so far.</summary>
    public static void Finish()
    {
        if (IsWriting) return;
        WriteLate(float.PositiveInfinity);
        if (!last.IsCompleted) Task.WaitAny(last);
    }

    /// <summary>Gives frames that are stepped by hand a slow disk: each write comes late by the seconds of game time that the function draws.</summary>
    public static void SlowDown(Func<float> delay)
    {
        Finish();
        drawDelay = delay;
    }

    /// <param name="isSteppedByHand">Whether to wait for the files that a disk has written by the end of this frame.</param>
    internal static void EndFrame(bool isSteppedByHand)
    {
        AddFrame();
        if (!isSteppedByHand) return;
        if (drawDelay == null) Finish();
        else WriteLate(Time.SinceStartup);
    }

    static void WriteLate(float until)
    {
        lock (late)
        {
            while (late.TryPeek(out var first) && first.Due <= until)
            {
                late.Dequeue();
                first.Writing.RunSynchronously(TaskScheduler.Default);
            }
        }
    }

    static void Write(Action write)
    {
        IsWriting = true;
        try
        {
            write();
        }
        finally
        {
            IsWriting = false;
        }
    }
}
