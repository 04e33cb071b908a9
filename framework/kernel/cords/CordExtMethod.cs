namespace Quorin;

/// <summary>The services of a loop, so that the same code runs in any. No cord means the main loop.</summary>
public static class CordExtMethod
{
    public static Dispatcher GetDispatcher(this Cord? cord) => GameSystem.Dispatcher;
    public static DelayedMessageQueue GetDelayedQueue(this Cord? cord) => GameSystem.DelayedMessageQueue;
    public static MessageBridge GetBridge(this Cord? cord) => GameSystem.Bridge;
    public static MessageBridgeQueue GetQueue(this Cord? cord) => GameSystem.Queue;
    public static ChoreScheduler GetChoreScheduler(this Cord? cord) => GameSystem.ChoreScheduler;
    public static ChoreInstructionDepot GetChoreInstuctionDepot(this Cord? cord) => GameSystem.ChoreInstructionDepot;
    public static ModuleManager GetModuleManager(this Cord? cord) => GameSystem.ModuleManager;

    public static bool ExtendedRegisterModule(this Cord? cord, IModule module, string? groupId, ModulePriority priority) =>
        GameSystem.RegisterModule(module, groupId, priority);

    public static bool ExtendedUnregisterModule(this Cord? cord, IModule module) => GameSystem.UnregisterModule(module);
}
