namespace Varnok;

/// <summary>
/// Starts the game: configuration, log, frame rate, and then all modules that live as long as the program. The last of them, <see
/// cref="AppStateModule"/>, goes on to the loading screen.
/// </summary>
public partial class VarnokBootstrap : Bootstrap
{
    const int LOG_RING_CAPACITY = 50;

    public override void InitializeEnvironment()
    {
        LoadConfigVariables();
        ConfigureLogger();
        ConfigureRuntimeScript();
        ConfigureDebugEnvironment();
        ConfigureFrameRate();
    }

    /// <summary>Registers the developers' variables if the configuration allows them.</summary>
    public override void InitializeWatcher()
    {
        if (!GameSystem.IsConfigOn("UseDevVariable")) return;
        GameSystem.Watcher.RegisterDevVariableGroups();
        GameSystem.Config.ApplyToDevVariable();
    }

    public override void InitializeModule()
    {
        VarnokModuleGroup.Initialize();
        ConfigureKorbaServiceModules();
        ConfigureVarnokServiceModules();
    }

    /// <summary>
    /// Loads the configuration. The first value of a key counts, unless a later one is marked to replace it; options of the command
    /// line always count.
    /// </summary>
    static void LoadConfigVariables()
    {
        DirectiveToConfig.Apply();
        GameSystem.Config.LoadBuildInfoVariables();
        LoadConfig("Config/CommonConfig");
        LoadConfig("Config/VariantConfig_" + GameSystem.Config["Variant"]);
        if (!GameSystem.IsConfigOn("PersonalDev")) return;
        if (Resources.Exists("Config/VariantConfig_PersonalDev", typeof(ConfigVariableAsset))) LoadConfig("Config/VariantConfig_PersonalDev");
        else EngineConsole.Warning("There exist No VariantConfig_PersonalDev.asset");
    }

    static void LoadConfig(string path)
    {
        var asset = Resources.Load<ConfigVariableAsset>(path) ?? throw new FileNotFoundException("The game cannot start without its configuration " + path);
        GameSystem.Config.Load(asset, overwrite: false);
        // These are set again after each file, because the values so far decide which file comes next.
        foreach (var (key, value) in Application.StartConfig) GameSystem.Config.Set(key, value);
    }

    static void ConfigureLogger()
    {
        StorageLogOutput.Register(LOG_RING_CAPACITY);
        EngineLogOutput.Register();
        if (GameSystem.IsConfigOn("EnableFileLog")) OpenLogFile();
        if (GameSystem.IsConfigOn("EnableSheetLog") && RemoteLogOutput.AddressOf("SheetLogUrl") is { } address) SheetLogOutput.Register(address);
    }

    /// <summary>Starts a new log file and keeps the last one, as players restart after a crash before anybody asks for the log.</summary>
    static void OpenLogFile()
    {
        var path = Path.Combine(Application.PersistentFolder, "Logs", "Log.txt");
        try
        {
            if (File.Exists(path)) File.Move(path, Path.ChangeExtension(path, "previous.txt"), overwrite: true);
            var lines = FileLogOutput.Register(path, immediate: true, addTimestampToFilename: false).Formatter!;
            // A file needs the time and kind of each line, because it is read later.
            lines.PrintTimestamp = lines.PrintLevel = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Warning($"The game goes on without a log file: {e.Message}");
        }
    }

    static void ConfigureRuntimeScript()
    {
        if (GameSystem.Config["MinSourceModTime"] is { Length: > 0 } packed)
            GameSystem.RuntimeAssembly.MinInputModTime = DateTime.FromBinary(long.Parse(packed));
        GameSystem.RuntimeAssembly.Initialize(new VarnokDllSetting());
    }

    static void ConfigureDebugEnvironment()
    {
        var commands = GameSystem.CommandManager;
        commands.IsEnabled = commands.UseKeyBind = commands.UseClickBind = GameSystem.IsConfigOn("DebugMenu");
    }

    static void ConfigureFrameRate()
    {
        if (!EnginePlatform.IsForWebGL) Application.TargetFrameRate = 60;
        Application.RunInBackground = true;
    }
}
