namespace Quorin;

/// <summary>
/// A worker thread with a small framework of its own: modules, messages, chores and channels, driven by a loop instead of frames.
/// Other threads reach it only through its <see cref="Queue"/>. A cord runs once.
/// <para>Code on a cord sends with the static operations of this class (<c>Cord.Dispatch</c>, <c>Cord.Reply</c>): those of the messages
/// themselves and of <see cref="GameSystem"/> belong to the main thread, and so do nodes, entities and state machines.</para>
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

    /// <summary>Ends the cord that finds it in its queue; what waits behind it is dropped.</summary>
    public class StopCall : MessageBase;

    /// <summary>The cord of the calling thread; none on the main thread and on any other.</summary>
    public static Cord? Current => current;

    public int Id { get; }
    public string Name { get; private set; } = "";
    public bool IsRunning => thread.IsAlive && !stopCommanded;
    public ThreadPriority Priority { get => thread.Priority; set => thread.Priority = value; }

    /// <summary>Off: the cord sleeps until a message is queued; its delays, chores and channels go on only then.</summary>
    public bool Polling { get; set; } = true;

    /// <summary>Milliseconds that a polling cord sleeps after each pass; negative: not at all.</summary>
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

    /// <summary>Starts the thread. A name that is not empty must be the only one of its kind.</summary>
    public bool Run(string name = "")
    {
        if (isStarted) return Refuse("Cord.Run(): Already Running: ");
        Name = name;
        if (!GameSystem.CordPack.Register(this)) return false;
        isStarted = isInPack = true;
        thread.UnsafeStart();
        return true;
    }

    /// <summary>The cord ends when it has handled what is queued by now.</summary>
    public bool Stop()
    {
        if (!IsRunning) return Refuse("Cord.Stop(): It is already stopping: ");
        DispatchTo(this, new StopCall());
        return true;
    }

    /// <summary>Ends the cord ahead of its queue and waits a moment for it. One that stays busy is let go, and cleans up when it can.</summary>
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

    /// <summary>Blocks until the cord has cleaned up; false when the time ran out first.</summary>
    public bool Join(int milliseconds) => !thread.IsAlive || (Current != this && thread.Join(milliseconds));

    public override string ToString() => $"{GetType().FullName} / {Id} / {Name}";

    /// <summary>On the cord's thread, before its first pass.</summary>
    protected virtual void OnInitialize() { }

    /// <summary>On the cord's thread, when its modules have gone.</summary>
    protected virtual void OnCleanup() { }

    /// <summary>Last in every pass.</summary>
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

    /// <summary>False when the cord is to end.</summary>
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
            // The first wait ends at once: what was queued before there was an event has woken nobody.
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
