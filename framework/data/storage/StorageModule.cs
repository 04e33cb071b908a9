namespace Quorin;

/// <summary>Saves and resets storages, which are named by their type. To change one, set its fields and then save it here.</summary>
public abstract class StorageModule(Type type) : Module
{
    static readonly List<StorageModule> held = [];

    /// <summary>The saves whose result nobody knows yet, oldest first.</summary>
    static readonly Queue<(StorageModule[] Modules, Task Writing)> underWay = [];

    static int groups;

    /// <summary>Sent when the file of a storage could not be read, so that its default values are used.</summary>
    public class Damaged : MessageBase;

    /// <summary>Sent when changes of a storage can't be written to its file.</summary>
    public class Unwritable : MessageBase;

    public Type Type { get; set; } = type;
    public abstract LocalStorage Document { get; }

    /// <summary>True when a save was asked for, but has not happened yet.</summary>
    public abstract bool IsSavePending { get; }

    public abstract void Save();

    /// <summary>
    /// Saves the content that the storage has now. The file is written on another thread, and its result is reported in a later frame; the
    /// server hears nothing in the meantime.
    /// </summary>
    public abstract void SaveNow();
    public abstract void MakeDefault();
    public abstract void Delete();

    /// <summary>Saves the storage a few seconds after the last call, so that many changes in a row are written once.</summary>
    public static void Save<T>() where T : LocalStorage, new() => Find<T>(nameof(Save))?.Save();
    public static void SaveNow<T>() where T : LocalStorage, new() => Find<T>(nameof(SaveNow))?.SaveNow();
    public static void MakeDefault<T>() where T : LocalStorage, new() => Find<T>(nameof(MakeDefault))?.MakeDefault();

    /// <summary>Deletes the file. The content in memory stays.</summary>
    public static void Delete<T>() where T : LocalStorage, new() => Find<T>(nameof(Delete))?.Delete();

    /// <summary>
    /// Holds every <c>SaveNow</c> back until the result is disposed, which must be in the same frame; then all files are replaced in one
    /// step. Use it for something that one storage holds and another one remembers, such as a payment: after a crash both have it, or
    /// neither.
    /// </summary>
    public static IDisposable SaveTogether() => new Group();

    /// <summary>True while saves are held back.</summary>
    private protected static bool IsSavingTogether => groups > 0;

    public static void SaveAll()
    {
        foreach (var module in Gather()) module.Save();
    }

    public static void SaveAllNow()
    {
        foreach (var module in Gather()) module.SaveNow();
    }

    /// <summary>Waits until all saves are written, and reports their results.</summary>
    public static void FinishSaves()
    {
        WriteQueue.Finish();
        ReportFinished();
    }

    /// <summary>Sends a message once it is fixed what a save writes.</summary>
    private protected abstract void ReportBegin();

    /// <summary>Sends a message about the result of a save. A save that has failed is tried again later.</summary>
    private protected abstract void Report(string? failure);

    private protected static void ReportFinished()
    {
        while (underWay.TryPeek(out var save) && save.Writing.IsCompleted)
        {
            underWay.Dequeue();
            foreach (var module in save.Modules) module.Report(save.Writing.Exception?.InnerException!.Message);
        }
    }

    private protected void WriteOrHold()
    {
        if (Document.IsFileProtected || Document.IsUntouched) return;
        if (!IsSavingTogether) Write([this]);
        else if (!held.Contains(this)) held.Add(this);
    }

    /// <summary>
    /// Writes storages in one step. If one can't be written, none is; afterwards each tries again by itself, so that the others need not
    /// wait for ever.
    /// </summary>
    static void Write(StorageModule[] modules)
    {
        try
        {
            var write = SafeFile.Prepare(() =>
            {
                foreach (var module in modules)
                    if (!module.Document.Save())
                        throw new IOException("The storage refused.");
            });
            var list = modules[0].Document.GroupList;
            underWay.Enqueue((modules, WriteQueue.Add(modules.Length > 1 ? () => SafeFile.WriteTogether(list, write) : write)));
        }
        catch (Exception e)
        {
            underWay.Enqueue((modules, Task.FromException(e)));
            return;
        }
        foreach (var module in modules) module.ReportBegin();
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
            if (--groups > 0 || held.Count == 0) return;
            StorageModule[] modules = [.. held];
            held.Clear();
            Write(modules);
        }
    }
}
