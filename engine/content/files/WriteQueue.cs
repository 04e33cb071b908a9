namespace Engine;

/// <summary>
/// Writes files on another thread, in the order of the calls, because a busy disk can take a tenth of a second for a small file. Every
/// method of <see cref="SafeFile"/> waits until these files are written, so that none finds an older version.
/// </summary>
public static class WriteQueue
{
    [ThreadStatic] static bool isWriting;
    static volatile Task last = Task.CompletedTask;

    /// <summary>True when all files are written. Before that, nobody outside the program may be told of their content.</summary>
    public static bool IsEmpty => last.IsCompleted;

    /// <summary>
    /// Calls <paramref name="write"/> after all earlier ones. The returned task fails with the exception that it throws. Only the main thread
    /// may call this.
    /// </summary>
    // A thread of its own, as the shared ones may all be reading pictures.
    public static Task Add(Action write) =>
        last = last.ContinueWith(_ => Write(write), CancellationToken.None, TaskContinuationOptions.LongRunning, TaskScheduler.Default);

    /// <summary>Waits until all files are written.</summary>
    public static void Finish()
    {
        if (!isWriting && !IsEmpty) Task.WaitAny(last);
    }

    static void Write(Action write)
    {
        isWriting = true;
        try
        {
            write();
        }
        finally
        {
            isWriting = false;
        }
    }
}
