namespace Quorin;

/// <summary>Gets the services of a cord, or those of the main loop for null, so that the same code can run on both.</summary>
public static class CordExtMethod
{
    public static Dispatcher GetDispatcher(this Cord? cord) => cord?.Dispatcher ?? GameSystem.Dispatcher;
    public static DelayedMessageQueue GetDelayedQueue(this Cord? cord) => cord?.DelayedMessageQueue ?? GameSystem.DelayedMessageQueue;
    public static MessageBridge GetBridge(this Cord? cord) => cord?.Bridge ?? GameSystem.Bridge;
    public static MessageBridgeQueue GetQueue(this Cord? cord) => cord.GetBridge().Queue;
    public static ChoreScheduler GetChoreScheduler(this Cord? cord) => cord?.ChoreScheduler ?? GameSystem.ChoreScheduler;
    public static ChoreInstructionDepot GetChoreInstuctionDepot(this Cord? cord) => cord?.ChoreInstructionDepot ?? GameSystem.ChoreInstructionDepot;
    public static ModuleManager GetModuleManager(this Cord? cord) => cord?.ModuleManager ?? GameSystem.ModuleManager;
    public static ChannelMaster GetChannelMaster(this Cord? cord) => cord?.ChannelMaster ?? GameSystem.ChannelMaster;

    public static bool ExtendedRegisterModule(this Cord? cord, IModule module, string? groupId, ModulePriority priority) =>
        cord?.RegisterModule(module, groupId, priority) ?? GameSystem.RegisterModule(module, groupId, priority);

    public static bool ExtendedUnregisterModule(this Cord? cord, IModule module) => cord?.UnregisterModule(module) ?? GameSystem.UnregisterModule(module);
}
