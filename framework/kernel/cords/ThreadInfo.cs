namespace Quorin;

public enum ThreadType { Main, ThreadPool, Cord, Unknown }

/// <summary>What a thread has declared about itself. The framework's own threads declare nothing: use <see cref="Cord.Current"/>.</summary>
public sealed record ThreadInfo(ThreadType ThreadType, string Name)
{
    [ThreadStatic] static ThreadInfo? current;

    public static ThreadInfo? Current => current;

    /// <summary>Declares what the calling thread is; false when that was done before.</summary>
    public static bool Initialize(ThreadType type, string name)
    {
        var info = new ThreadInfo(type, name);
        if (current == null)
        {
            current = info;
            return true;
        }
        if (current != info) EngineConsole.Error("ThreadInfo.Initialize(): Can't change thread type.");
        return false;
    }

    public static ThreadType GetThreadType() => current?.ThreadType ?? ThreadType.Unknown;
    public static bool IsMain() => GetThreadType() == ThreadType.Main;
    public static string GetName() => current?.Name ?? "";
    public static int GetId() => Environment.CurrentManagedThreadId;
}
