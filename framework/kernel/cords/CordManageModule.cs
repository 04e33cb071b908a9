namespace Quorin;

/// <summary>Exists on every cord, so that other threads can register and unregister modules there by messages.</summary>
public class CordManageModule : Module
{
    Cord curCord = null!;

    public class RegisterModuleCall : MessageBase
    {
        public IModule Module = null!;
        public string? GroupId;
        public int Priority = (int)ModulePriority.Default;
    }

    /// <summary>Unregisters a module, given either as an object or by its type.</summary>
    public class UnregisterModuleCall : MessageBase
    {
        public IModule? Module;
        public Type? ModuleType;
    }

    public class UnregisterModuleGroupCall : MessageBase
    {
        public string GroupId = "";
    }

    public override void OnRegistered() => curCord = Cord.Current!;

    [Handler]
    void Handler(RegisterModuleCall msg) => curCord.RegisterModule(msg.Module, msg.GroupId, msg.Priority);

    [Handler]
    void Handler(UnregisterModuleCall msg)
    {
        if ((msg.Module ?? curCord.ModuleManager.Find(msg.ModuleType!)) is { } module) curCord.UnregisterModule(module);
    }

    [Handler]
    void Handler(UnregisterModuleGroupCall msg) => curCord.UnregisterModuleGroup(msg.GroupId, includeTopGroup: false);
}
