namespace Quorin;

public static class ProtoServer
{
    public static void InitializePersistencySystem() => PersistenceSystem.Initialize(new PersistenceSystem.Setting());
}

/// <summary>The start of a server: removes the user interface if there are no graphics, and regularly logs that it is running.</summary>
public class ProtoServerModule : Module
{
    const float PERIOD = 5;

    TimeTracker tracker = TimeTracker.Create(PERIOD, ClockType.DateTime);
    int seq;

    public SceneNode? UIRoot { get; init; }

    public override void OnRegistered()
    {
        if (ApplicationEx.IsHeadless && UIRoot) UIRoot.Transform.ClearChildren();
    }

    public override void OnUnregistering() => EngineConsole.Info("ProtoServerModule.OnUnregistering(): ");

    public override void Update()
    {
        if (tracker.IsPeriodOver) EngineConsole.Info("Periodic Text: " + seq++);
    }

    [Handler] void Handler(Execution.Awaked msg) => Tell(msg);
    [Handler] void Handler(Execution.Started msg) => Tell(msg);
    [Handler] void Handler(Execution.Quitting msg) => Tell(msg);

    static void Tell(MessageBase msg) => EngineConsole.Info($"ProtoServerModule.Handler({msg.GetType().Name}): ");
}
