using System.Reflection;

namespace Quorin;

/// <summary>
/// A library of code that is loaded while the game is running. It is not compiled here. Until a developer's own code loads one, the catalog
/// finds the classes of the program.
/// </summary>
public class RuntimeAssembly
{
    /// <summary>Sent by an editor when a source file was saved.</summary>
    public class SourceChanged : MessageBase
    {
        public string Path = "";
    }

    /// <summary>Sent by an editor when it has rebuilt and loaded the library.</summary>
    public class Reloaded : MessageBase
    {
        public List<string> ChangedSources = [];
    }

    /// <summary>Whether a library is loaded.</summary>
    public bool IsInitialized => Dll != null;
    public DllBuilderSetting Setting { get; private set; } = new();

    /// <summary>Source files that are older than this are ignored.</summary>
    public DateTime MinInputModTime { get; set; }
    public Assembly? Dll { get; private set; }
    public AssemblyCatalog Catalog { get; } = new();

    /// <summary>Prepares the catalog. Returns whether a library is already loaded.</summary>
    public bool Initialize(DllBuilderSetting setting)
    {
        if (IsInitialized) return true;
        Catalog.Forward = GameSystem.AssemblyCatalog;
        PrepareBuilder(setting);
        return false;
    }

    public void PrepareBuilder(DllBuilderSetting setting) => Setting = setting;

    /// <summary>Always false, because compiling needs an editor. The same is true for the next two methods.</summary>
    public bool Build(bool inMemory) => false;
    public Assembly? Load() => null;
    public bool Reload() => false;

    /// <summary>Loads a library. Needs "PersonalDev" in the configuration, and a file below a source folder of the setting.</summary>
    public Assembly? LoadAssemblyByBinary(string path)
    {
        var refusal = !GameSystem.IsConfigOn("PersonalDev") ? "\"PersonalDev\" is off"
            : !Setting.SourceFolders.Exists(folder => IsBelow(folder, path)) ? "It is no file of the script folder"
            : null;
        if (refusal != null)
        {
            EngineConsole.Error($"RuntimeAssembly.LoadAssemblyByBinary(): {refusal}: {path}");
            return null;
        }
        Dll = Assembly.Load(File.ReadAllBytes(path));
        Catalog.Clear();
        Catalog.Add<IModule>();
        Catalog.Add<EntityBase>();
        Catalog.Parse(Dll);
        return Dll;
    }

    /// <summary>Replaces every running module whose class is also in the loaded library by a new one from there.</summary>
    public void ReplaceModules()
    {
        foreach (var info in Running())
        {
            var name = info.Module.GetType().FullName!;
            if (Catalog.Find<IModule>(name) is not { } type || type == info.Module.GetType()) continue;
            try
            {
                var successor = (IModule)Activator.CreateInstance(type)!;
                if (GameSystem.UnregisterModule(info.Module)) GameSystem.RegisterModule(successor, groupId: null, info.UpdatePriority);
            }
            catch (Exception problem)
            {
                EngineConsole.Error("Failed to replace module: " + name);
                EngineConsole.Exception(problem);
            }
        }
        foreach (var info in Running()) GameSystem.TypeCatalog.Inject(info.Module);

        static ModuleManager.ModuleInfo[] Running() => [.. GameSystem.ModuleManager.ModuleInfos.Values.Where(info => !info.IsLeaving)];
    }

    public void Cleanup()
    {
        Catalog.Clear();
        Dll = null;
    }

    static bool IsBelow(string folder, string file) =>
        File.Exists(file) && Path.GetFullPath(file).StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar, StringComparison.Ordinal);
}
