namespace Quorin;

/// <summary>Code that an editor may replace while the game runs. Outside of one nothing is replaced, and the catalog answers with the program's own classes.</summary>
public class RuntimeAssembly
{
    /// <summary>A library is built and loaded.</summary>
    public bool IsInitialized => false;
    public DllBuilderSetting Setting { get; private set; } = new();

    /// <summary>Older sources are of no interest.</summary>
    public DateTime MinInputModTime { get; set; }
    public AssemblyCatalog Catalog { get; } = new();

    public bool Initialize(DllBuilderSetting setting)
    {
        Catalog.Forward = GameSystem.AssemblyCatalog;
        Setting = setting;
        return IsInitialized;
    }

    public void Cleanup() => Catalog.Clear();
}
