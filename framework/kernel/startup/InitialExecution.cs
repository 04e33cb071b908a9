namespace Quorin;

/// <summary>
/// Starts the game. It wakes before the components that need modules, runs the steps of the game's <see cref="IBootstrap"/>, and then does what must
/// come first in each frame. <see cref="LastExecution"/> must be on the same node.
/// </summary>
[RunOrder(SCRIPT_EXE_ORDER)]
public class InitialExecution : ScriptComponent
{
    public const int SCRIPT_EXE_ORDER = -1000;

    /// <summary>Full name of the bootstrap class. When empty: the product's name without blanks, followed by "Bootstrap".</summary>
    public string BootstrapName = "";
    public bool ShowBootTime = true;

    float awakingTime;
    IBootstrap? bootstrap;

    /// <summary>True from the first step of the start to the last step of the quit.</summary>
    public static bool IsWorking { get; private set; }

    protected override void OnWake()
    {
        PrintFrameworkMode();
        IsWorking = true;
        awakingTime = Time.SinceStartup;
        if (GetComponent<LastExecution>() == null)
        {
            EngineConsole.Error("InitialExecution.InitializeExecution(): There is No LastExecution");
            return;
        }
        try
        {
            bootstrap = CreateBootstrap();
            if (bootstrap != null) Boot(bootstrap);
        }
        catch (Exception e)
        {
            // Quit, because with half of the game started the window would stay empty for ever.
            EngineConsole.Exception(e);
            Application.Quit(1);
        }
    }

    void Boot(IBootstrap bootstrap)
    {
        bootstrap.BeginHook();
        bootstrap.InitializeSystem();
        GameSystem.CoroutineProcessor = this;
        bootstrap.InitializeEnvironment();
        InitializeAssemblyCatalog(bootstrap);
        bootstrap.InitializeSerializer(GameSystem.MessageSerializer);
        bootstrap.InitializeWatcher();
        AwakeFirstComponents();
        bootstrap.InitializeModule();
        GameSystem.Dispatch(new Execution.Awaked());
        if (ShowBootTime)
            EngineConsole.Info($"InitialExecution.Awake(): {EnginePlatform.Backend}, {Time.SinceStartup - awakingTime:F3}s Elapsed");
    }

    protected override void OnStart() => GameSystem.Dispatch(new Execution.Started());

    protected override void OnFixedUpdate() => GameSystem.BeginFixedUpdate();

    protected override void OnUpdate() => GameSystem.Update();

    protected override void OnPause(bool paused) => GameSystem.Dispatch(new Execution.Paused { Pause = paused });

    protected override void OnFocus(bool focused) => GameSystem.Dispatch(new Execution.Focused { Focus = focused });

    /// <summary>Ends the game. Some of these steps save the player's progress, so each must run even if another one throws.</summary>
    protected override void OnQuit()
    {
        Guard.Run(() => GameSystem.Dispatch(new Execution.Quitting()));
        Guard.Run(() => bootstrap?.EndHook());
        Guard.Run(() => GameSystem.UnregisterAllModules());
        Guard.Run(() => EntitySystem.Cleanup(debug: true));
        Guard.Run(GameSystem.Cleanup);
        IsWorking = false;
    }

    static void PrintFrameworkMode()
    {
        var modes = new List<string>();
        if (FrameworkOption.DebugMode) modes.Add("Korba_DEBUG");
        if (FrameworkOption.PoolingOffMode) modes.Add("Korba_POOLING_OFF");
        if (modes.Count > 0) EngineConsole.Info(string.Join(", ", modes) + " defined.");
    }

    IBootstrap? CreateBootstrap()
    {
        var name = BootstrapName.Length > 0 ? BootstrapName : Application.ProductName.Replace(" ", "") + "Bootstrap";
        // The bootstrap of a tool is not in the game's assembly, so its name ends with a comma and the name of its assembly.
        var type = name.Contains(',') ? Type.GetType(name) : EngineAssembly.Script?.GetType(name);
        if (type == null)
        {
            EngineConsole.Error("InitialExecution.InitializeBootstrap(): "
                + (BootstrapName.Length > 0 ? "No such Bootstrap class: " : "Can't find default bootstrap: ") + name);
            return null;
        }
        if (Activator.CreateInstance(type) is IBootstrap created) return created;
        EngineConsole.Error("InitialExecution.InitializeBootstrap(): Failed to create: " + type.Name);
        return null;
    }

    static void InitializeAssemblyCatalog(IBootstrap bootstrap)
    {
        var catalog = GameSystem.AssemblyCatalog;
        HashSet<string> assemblyNames = [EngineAssembly.Script!.GetName().Name!];
        bootstrap.InitializeAssemblyCatalog(catalog, assemblyNames);
        catalog.Add<IModule>();
        catalog.Add<EntityBase>();
        catalog.AddAttribute<DevVariableGroupAttribute>();
        catalog.AddAttribute<RegisterOnLoadAttribute>();
        catalog.Add<ITagSerializeRoutine>();
        catalog.Add<ITagProtocol>();
        catalog.Parse(AssemblyEx.FindAssemblies(assemblyNames));
    }

    static void AwakeFirstComponents()
    {
        var components = new List<IFirstAwake>();
        SceneNode.AllActive(components);
        foreach (var component in components.OrderBy(component => component.FirstAwakePriority)) component.FirstAwake();
    }
}
