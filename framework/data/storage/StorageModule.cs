namespace Quorin;

/// <summary>Reaches every storage by its type: change its fields, then ask for a save here.</summary>
public abstract class StorageModule(Type type) : Module
{
    /// <summary>The file of some storage could not be read; its defaults were taken.</summary>
    public class Damaged : MessageBase;

    /// <summary>Changes to some storage do not reach its file.</summary>
    public class Unwritable : MessageBase;

    public Type Type { get; set; } = type;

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

    public static void SaveAll()
    {
        foreach (var module in Gather()) module.Save();
    }

    public static void SaveAllNow()
    {
        foreach (var module in Gather()) module.SaveNow();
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
}
