namespace Quorin;

/// <summary>Saves and resets storages, which are named by their type. To change one, set its fields and then save it here.</summary>
public abstract class StorageModule(Type type) : Module
{
    /// <summary>What has changed since it was last written. All of it is written together, whoever asks for a save first.</summary>
    private protected static readonly List<StorageModule> changed = [];

    /// <summary>The saves whose result nobody knows yet, oldest first.</summary>
    static readonly Queue<(StorageModule[] Modules, Task Writing)> underWay = [];

    /// <summary>The last save, as long as results are awaited.</summary>
    static Task last = Task.CompletedTask;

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
    /// Saves the storage with this frame, and all others that wait for a save. They are written in one step: after a crash the files hold all
    /// changes, or none. That happens on another thread, and the result is reported in a later frame; the server hears nothing in the meantime.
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
        WriteQueue.AddFrame();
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
        if (underWay.Count == 0) last = Task.CompletedTask;
    }

    /// <summary>Writes in one step all that has changed. One that can't be written doesn't keep the others waiting.</summary>
    private protected static void WriteChanged()
    {
        List<StorageModule> written = [];
        var write = SafeFile.Prepare(() => written = changed.FindAll(TryWrite));
        changed.Clear();
        if (written.Count == 0) return;
        var earlier = last;
        last = WriteQueue.Add(() =>
        {
            // After a refused save this one fails, too, and both are tried again together. A full disk may take this one alone, and then some
            // files would be newer than the others.
            if (earlier.Exception is { InnerException: { } refusal }) throw refusal;
            write();
        });
        underWay.Enqueue(([.. written], last));
        foreach (var module in written) module.ReportBegin();
    }

    /// <summary>Returns whether there was something to write.</summary>
    static bool TryWrite(StorageModule module)
    {
        try
        {
            if (module.Document.IsFileProtected || module.Document.IsUntouched) return false;
            return module.Document.Save() ? true : throw new IOException("The storage refused.");
        }
        catch (Exception e)
        {
            underWay.Enqueue(([module], Task.FromException(e)));
            return false;
        }
    }

    private protected static List<StorageModule> Gather()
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
}
