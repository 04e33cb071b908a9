namespace Quorin;

/// <summary>Reaches every storage by its type: change its fields, then ask for a save here.</summary>
public abstract class StorageModule(Type type) : Module
{
    static readonly List<StorageModule> held = [];
    static int groups;

    /// <summary>The file of some storage could not be read; its defaults were taken.</summary>
    public class Damaged : MessageBase;

    /// <summary>Changes to some storage do not reach its file.</summary>
    public class Unwritable : MessageBase;

    public Type Type { get; set; } = type;
    public abstract LocalStorage Document { get; }

    /// <summary>Somebody has asked for a save that is still to come.</summary>
    public abstract bool IsSavePending { get; }

    public abstract void Save();
    public abstract void SaveNow();
    public abstract void MakeDefault();
    public abstract void Delete();

    /// <summary>A few seconds after the last call, so that a burst of changes writes once.</summary>
    public static void Save<T>() where T : LocalStorage, new() => Find<T>(nameof(Save))?.Save();
    public static void SaveNow<T>() where T : LocalStorage, new() => Find<T>(nameof(SaveNow))?.SaveNow();
    public static void MakeDefault<T>() where T : LocalStorage, new() => Find<T>(nameof(MakeDefault))?.MakeDefault();

    /// <summary>Removes the file; the content in memory stays.</summary>
    public static void Delete<T>() where T : LocalStorage, new() => Find<T>(nameof(Delete))?.Delete();

    /// <summary>
    /// Until the result is disposed of, in the same frame, each <c>SaveNow</c> waits; then all files are replaced in one step. For a
    /// payment that one storage holds and another one remembers: after a crash both have it, or neither.
    /// </summary>
    public static IDisposable SaveTogether() => new Group();

    /// <summary>What is in memory has not reached the files: nobody else may hear of it yet.</summary>
    public static bool IsSavingTogether => groups > 0;

    public static void SaveAll()
    {
        foreach (var module in Gather()) module.Save();
    }

    public static void SaveAllNow()
    {
        foreach (var module in Gather()) module.SaveNow();
    }

    /// <summary>Null when it was written; else why not.</summary>
    private protected abstract string? Write();

    /// <summary>Tells everybody, and tries again later what failed.</summary>
    private protected abstract void Report(string? failure);

    private protected void WriteOrHold()
    {
        if (Document.IsFileProtected || Document.IsUntouched) return;
        if (!IsSavingTogether) Report(Write());
        else if (!held.Contains(this)) held.Add(this);
    }

    /// <summary>When one cannot be written, the others wait with it; the next try is each one's own, so that they do not wait for ever.</summary>
    static void WriteHeld()
    {
        if (held.Count == 0) return;
        StorageModule[] modules = [.. held];
        held.Clear();
        string? failure = null;
        try
        {
            SafeFile.WriteTogether(modules[0].Document.GroupList, () =>
            {
                foreach (var module in modules)
                    if (module.Write() is { } reason)
                        throw new IOException(reason);
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            failure = e.Message;
        }
        foreach (var module in modules) module.Report(failure);
    }

    static List<StorageModule> Gather()
    {
        var modules = new List<StorageModule>();
        GameSystem.ModuleManager.Gather(modules);
        return modules;
    }

    static StorageModule<T>? Find<T>(string operation) where T : LocalStorage, new()
    {
        var module = GameSystem.FindModule<StorageModule<T>>();
        if (module == null) EngineConsole.Error($"StorageModule.{operation}<{typeof(T).Name}>(): No such storage.");
        return module;
    }

    sealed class Group : IDisposable
    {
        public Group() => groups++;

        public void Dispose()
        {
            if (--groups == 0) WriteHeld();
        }
    }
}
