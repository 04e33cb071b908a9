using System.Reflection;

namespace Quorin;

/// <summary>
/// Code that is swapped in while the game runs. Nothing is compiled here; until a developer's own code loads a library, the catalog
/// answers with the program's classes.
/// </summary>
public class RuntimeAssembly
{
    /// <summary>An editor tells of a source that was saved.</summary>
    public class SourceChanged : MessageBase
    {
        public string Path = "";
    }

    /// <summary>An editor tells that it has built and loaded the library anew.</summary>
    public class Reloaded : MessageBase
    {
        public List<string> ChangedSources = [];
    }

    /// <summary>A library is loaded.</summary>
    public bool IsInitialized => Dll != null;
    public DllBuilderSetting Setting { get; private set; } = new();

    /// <summary>Older sources are of no interest.</summary>
    public DateTime MinInputModTime { get; set; }
    public Assembly? Dll { get; private set; }
    public AssemblyCatalog Catalog { get; } = new();

    /// <summary>Whether a library is loaded.</summary>
    public bool Initialize(DllBuilderSetting setting)
    {
        if (IsInitialized) return true;
        Catalog.Forward = GameSystem.AssemblyCatalog;
        PrepareBuilder(setting);
        return false;
    }

    public void PrepareBuilder(DllBuilderSetting setting) => Setting = setting;

    /// <summary>These three need an editor's compiler, and say no.</summary>
    public bool Build(bool inMemory) => false;
    public Assembly? Load() => null;
    public bool Reload() => false;

    /// <summary>Makes a library the catalog's. Only with "PersonalDev" on, and only a file below a source folder of the setting.</summary>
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

    /// <summary>Each running module whose class the loaded library has too makes way for a new one from there.</summary>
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
