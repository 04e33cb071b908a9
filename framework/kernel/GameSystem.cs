namespace Quorin;

/// <summary>
/// The way into the framework. Owns all services for the life of the process, starts them, runs them in each frame and ends them in order.
/// Main thread only, except for the methods whose names begin with Enqueue.
/// </summary>
public static partial class GameSystem
{
    /// <summary>Called at the end of <see cref="Initialize"/>.</summary>
    public static Action? InitHook;

    /// <summary>Called when the clean-up begins, while all modules are still registered.</summary>
    public static Action? CleanHook;

    public static bool IsInitialized { get; private set; }

    /// <summary>Whether the calling thread is the one that started the framework.</summary>
    public static bool IsMainThread => Environment.CurrentManagedThreadId == mainThreadId;

    public static ConfigVariables Config { get; } = new();
    public static Pool Pool { get; } = new();
    public static SyncPool SyncPool { get; } = new();
    public static IdKeyGenerator KeyGen { get; } = new(0);
    public static SharedExecution SharedExecution { get; } = new();
    public static CordPack CordPack { get; } = new();
    public static Dispatcher Dispatcher { get; } = new();
    public static DispatcherThreadPool DispatcherThreadPool { get; } = new();
    public static DelayedMessageQueue DelayedMessageQueue { get; } = new();
    public static MessageBridge Bridge { get; } = new();
    public static MessageBridgeQueue Queue => Bridge.Queue;
    public static MessageSerializer MessageSerializer { get; } = new();
    public static ChannelMaster ChannelMaster { get; } = new();
    public static PacketPool PacketPool { get; } = new();
    public static AssemblyCatalog AssemblyCatalog { get; } = new();
    public static TypeParser TypeParser { get; } = new();
    public static ObjectGroupManager GroupManager { get; } = new();
    public static TypeCatalog TypeCatalog { get; } = new();
    public static PartCatalog PartCatalog { get; } = new();
    public static ModuleManager ModuleManager { get; } = new();
    public static RequirementManager RequirementManager { get; } = new();
    public static ChoreScheduler ChoreScheduler { get; } = new();
    public static ChoreInstructionDepot ChoreInstructionDepot { get; } = new();
    public static RuntimeAssembly RuntimeAssembly { get; } = new();
    public static Logger Logger => Backbone.Logger;
    public static Watcher Watcher { get; } = new();
    public static DevCommandManager CommandManager { get; } = new();
    public static LateDestroyer LateDestroyer { get; } = new();

    static int mainThreadId;

    static ModuleRegistrar Registrar { get; } = new(GroupManager, RequirementManager, ModuleManager, Wire, Unwire);

    /// <summary>The component on which the framework runs routines of the engine.</summary>
    public static ScriptComponent? CoroutineProcessor { get; set; }

    public class Initialized : MessageBase;

    /// <summary>Sent when the clean-up begins, while all modules are still registered.</summary>
    public class CleaningUp : MessageBase;

    /// <summary>Tells an object that a member which waited for its instance is filled. The filter is the member type's full name.</summary>
    public class PostInjected : MessageBase
    {
        public Type Type = null!;
        public object? Name;
        public object? Instance;
        public string VariableName = "";
    }

    public static bool Initialize()
    {
        if (IsInitialized) return false;

        mainThreadId = Environment.CurrentManagedThreadId;
        Backbone.Initialize();
        SharedExecution.Initialize();
        CordPack.Initialize();
        DispatcherThreadPool.Initialize();
        Bridge.Initialize(null);
        MessageSerializer.Initialize();
        ChannelMaster.Initialize();
        TypeParser.Initialize();
        TypeCatalog.Initialize(TypeParser, Dispatcher);
        ModuleManager.Initialize(TypeParser);
        RequirementManager.Initialize(TypeParser, null, Registrar);
        ChoreScheduler.Initialize();
        EngineLogOutput.Register();
        EngineConsole.LineWritten += EngineLogCallback;
        Watcher.Initialize();
        CommandManager.Initialize();
        LateDestroyer.Initialize();

        BuiltinModuleGroup.Initialize(GroupManager);
        RegisterModule(new DPCModule(), BuiltinModuleGroup.SYSTEM, ModulePriority.Default);
        IsInitialized = true;
        InitHook?.Invoke();
        Dispatch(new Initialized());
        return true;
    }

    /// <summary>Ends all services, even if one throws. Storages save while their modules are unregistered.</summary>
    public static void Cleanup()
    {
        if (!IsInitialized) return;
        Action[] steps =
        [
            () => Dispatch(new CleaningUp()),
            () => CleanHook?.Invoke(),
            () => UnregisterAllModules(includeSystemModule: true),
            MaterialEx.Cleanup,
            TemplatePool.Cleanup,
            LateDestroyer.Cleanup,
            CommandManager.Cleanup,
            Watcher.Cleanup,
            () => EngineConsole.LineWritten -= EngineLogCallback,
            RuntimeAssembly.Cleanup,
            ChoreScheduler.Cleanup,
            () => CoroutineProcessor = null,
            () => RequirementManager.Cleanup(printUnreleased: true),
            ModuleManager.Cleanup,
            PartCatalog.Cleanup,
            TypeCatalog.Cleanup,
            GroupManager.Cleanup,
            TypeParser.Cleanup,
            AssemblyCatalog.Clear,
            ChannelMaster.Cleanup,
            Bridge.Cleanup,
            DelayedMessageQueue.Clear,
            DispatcherThreadPool.Cleanup,
            Dispatcher.Cleanup,
            () => CordPack.Cleanup(),
            () => SharedExecution.Cleanup(),
            // The channels of cords need the next two until they end.
            PacketPool.Clear,
            MessageSerializer.Cleanup,
            DispatcherRegistry.Cleanup,
            SyncPool.Clear,
            Pool.Clear,
            Config.Clear,
            Backbone.Cleanup,
        ];
        foreach (var step in steps) Guard.Run(step);
        IsInitialized = false;
    }

    /// <summary>Runs the framework's part of a frame that comes before all other updates.</summary>
    public static void Update()
    {
        if (!IsInitialized) return;
        LateDestroyer.Update();
        ChannelMaster.Update();
        Bridge.Update();
        DelayedMessageQueue.DispatchAll(Dispatcher);
        ChoreScheduler.PreUpdate();
        ModuleManager.Update();
    }

    public static void BeginFixedUpdate()
    {
        if (IsInitialized) ModuleManager.FixedUpdate();
    }

    public static void EndFixedUpdate()
    {
        if (IsInitialized) ChoreScheduler.FixedUpdate();
    }

    /// <summary>Runs the framework's part of a frame that comes after all other updates.</summary>
    public static void LastUpdate()
    {
        if (!IsInitialized) return;
        ModuleManager.LastUpdate();
        ChoreScheduler.Update();
    }

    public static void LateUpdate()
    {
        if (!IsInitialized) return;
        ModuleManager.LateUpdate();
        Watcher.Update();
    }

    public static void EndFrame()
    {
        if (IsInitialized) ChoreScheduler.EndFrame();
    }

    /// <summary>Runs the chores that wait for the end of the frame. To be called after drawing.</summary>
    public static void OnDisplaying()
    {
        if (IsInitialized) ChoreScheduler.OnDisplaying();
    }

    public static void LateDestroy(ILateDestroyed obj) => LateDestroyer.Register(obj);

    /// <summary>Whether a switch of the configuration is on. Only "True" and "true" mean on.</summary>
    public static bool IsConfigOn(string key, bool defaultValue = false) => Config.GetBool(key, defaultValue);

    public static bool IsConfigCase(string key, string? value) => Config[key] == value;

    static void EngineLogCallback(string condition, string stacktrace, LineKind type)
    {
        var kind = type switch
        {
            LineKind.Error or LineKind.Assertion => LogKind.Error,
            LineKind.Warning => LogKind.Warning,
            LineKind.Exception => LogKind.Exception,
            _ => LogKind.Info,
        };
        Logger.Log(LogSource.Engine, kind, null, condition, stacktrace);
    }
}
