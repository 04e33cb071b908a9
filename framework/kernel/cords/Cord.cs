namespace Quorin;

/// <summary>
/// A worker thread with a small framework of its own: modules, messages, chores and channels, run by a loop instead of by frames. Other
/// threads reach it only through its <see cref="Queue"/>. A cord can run only once.
/// <para>
/// Code on a cord sends messages by the static methods of this class, such as <c>Cord.Dispatch</c> and <c>Cord.Reply</c>. The methods of
/// the messages themselves and of <see cref="GameSystem"/> belong to the main thread, and so do nodes, entities and state machines.
/// </para>
/// </summary>
public partial class Cord
{
    [ThreadStatic] static Cord? current;

    readonly Thread thread;
    readonly ModuleRegistrar registrar;
    AutoResetEvent? queuedEvent;
    volatile bool stopCommanded;
    bool isStarted, hasOwnHandlers, isInPack;

    public Cord()
    {
        registrar = new ModuleRegistrar(GroupManager, RequirementManager, ModuleManager, Wire, Unwire);
        Bridge.Initialize(this);
        ChannelMaster.Initialize();
        TypeParser.Initialize();
        TypeCatalog.Initialize(TypeParser, Dispatcher);
        PartCatalog.Initialize(this);
        ModuleManager.Initialize(TypeParser);
        RequirementManager.Initialize(TypeParser, this, registrar);
        ChoreScheduler.Initialize();
        thread = new Thread(Main) { Name = "Cord", IsBackground = true };
        Id = thread.ManagedThreadId;
    }

    /// <summary>Ends the cord that receives it. Messages that were queued after it are dropped.</summary>
    public class StopCall : MessageBase;

    /// <summary>The cord of the calling thread; null on the main thread and on all that are no cords.</summary>
    public static Cord? Current => current;

    public int Id { get; }
    public string Name { get; private set; } = "";
    public bool IsRunning => thread.IsAlive && !stopCommanded;
    public ThreadPriority Priority { get => thread.Priority; set => thread.Priority = value; }

    /// <summary>Whether the cord keeps looping. If not, it sleeps until a message comes; delays, chores and channels wait, too.</summary>
    public bool Polling { get; set; } = true;

    /// <summary>Milliseconds that a polling cord sleeps after each pass; if negative, it does not sleep.</summary>
    public int SleepInterval { get; set; } = -1;

    public Dispatcher Dispatcher { get; } = new();
    public DelayedMessageQueue DelayedMessageQueue { get; } = new();
    public MessageBridge Bridge { get; } = new();
    public MessageBridgeQueue Queue => Bridge.Queue;
    public ChannelMaster ChannelMaster { get; } = new();
    public TypeParser TypeParser { get; } = new();
    public ObjectGroupManager GroupManager { get; } = new();
    public TypeCatalog TypeCatalog { get; } = new();
    public PartCatalog PartCatalog { get; } = new();
    public ModuleManager ModuleManager { get; } = new();
    public RequirementManager RequirementManager { get; } = new();
    public ChoreScheduler ChoreScheduler { get; } = new();
    public ChoreInstructionDepot ChoreInstructionDepot { get; } = new();

    /// <summary>Starts the thread. No two running cords may have the same name, unless it is empty.</summary>
    public bool Run(string name = "")
    {
        if (isStarted) return Refuse("Cord.Run(): Already Running: ");
        Name = name;
        if (!GameSystem.CordPack.Register(this)) return false;
        isStarted = isInPack = true;
        thread.UnsafeStart();
        return true;
    }

    /// <summary>Asks the cord to end after it has handled the messages that are queued now.</summary>
    public bool Stop()
    {
        if (!IsRunning) return Refuse("Cord.Stop(): It is already stopping: ");
        DispatchTo(this, new StopCall());
        return true;
    }

    /// <summary>Ends the cord without handling its queue, and waits briefly for it. If it is still busy, it cleans up later.</summary>
    public bool Abort()
    {
        if (!IsRunning) return Refuse("CordPack.Stop(): It is already stopping: ");
        stopCommanded = true;
        Bridge.Stop();
        Queue.Signal();
        LeavePack();
        Join(CordPack.DEFAULT_STOP_WAIT_MS);
        return true;
    }

    /// <summary>Blocks until the cord has cleaned up; false when that takes longer than the given time.</summary>
    public bool Join(int milliseconds) => !thread.IsAlive || (Current != this && thread.Join(milliseconds));

    public override string ToString() => $"{GetType().FullName} / {Id} / {Name}";

    /// <summary>Called on the cord's thread before its first pass.</summary>
    protected virtual void OnInitialize() { }

    /// <summary>Called on the cord's thread after its modules are unregistered.</summary>
    protected virtual void OnCleanup() { }

    /// <summary>Called at the end of each pass.</summary>
    protected virtual void Update() { }

    bool Refuse(string reason)
    {
        EngineConsole.Error(reason + this);
        return false;
    }

    void Main()
    {
        current = this;
        Dispatcher.DebugTakeOver();
        Guard.Run(Loop);
        stopCommanded = true;
        Cleanup();
        current = null;
    }

    void Loop()
    {
        BuiltinModuleGroup.Initialize(GroupManager);
        RegisterModule(new DPCModule(), BuiltinModuleGroup.SYSTEM, ModulePriority.Default);
        RegisterModule(new CordManageModule(), BuiltinModuleGroup.SYSTEM, ModulePriority.Default);
        OnInitialize();
        Dispatcher.RegisterMethods(this);
        hasOwnHandlers = true;
        while (Pass()) Rest();
    }

    /// <summary>Runs one pass of the loop; false when the cord has to end.</summary>
    bool Pass()
    {
        Bridge.Update();
        if (stopCommanded) return false;
        DelayedMessageQueue.DispatchAll(Dispatcher);
        if (stopCommanded) return false;
        ChannelMaster.Update();
        ModuleManager.Update();
        ChoreScheduler.Service();
        Update();
        return !stopCommanded;
    }

    void Rest()
    {
        if (!Polling)
        {
            // The event starts signalled, because messages that were queued before it existed have not set it.
            if (queuedEvent == null) Queue.SetQueueEvent(queuedEvent = new AutoResetEvent(initialState: true));
            Queue.WaitQueueEvent(Timeout.Infinite);
        }
        else if (SleepInterval is >= 0 and var interval) Thread.Sleep(interval);
    }

    [Handler]
    void Handler(StopCall msg) => stopCommanded = true;

    void LeavePack()
    {
        if (Interlocked.Exchange(ref isInPack, false)) GameSystem.CordPack.Unregister(this);
    }

    void Cleanup()
    {
        Action[] steps =
        [
            LeavePack,
            () => registrar.UnregisterAll(includeSystemModule: true),
            () => { if (hasOwnHandlers) Dispatcher.UnregisterMethods(this); },
            OnCleanup,
            ChoreScheduler.Cleanup,
            () => RequirementManager.Cleanup(printUnreleased: false),
            ModuleManager.Cleanup,
            PartCatalog.Cleanup,
            TypeCatalog.Cleanup,
            GroupManager.Cleanup,
            TypeParser.Cleanup,
            ChannelMaster.Cleanup,
            Bridge.Cleanup,
            DelayedMessageQueue.Clear,
            Dispatcher.Cleanup,
            () => Queue.SetQueueEvent(null),
            () => queuedEvent?.Dispose(),
        ];
        foreach (var step in steps) Guard.Run(step);
    }
}
