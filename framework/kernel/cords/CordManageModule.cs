namespace Quorin;

/// <summary>Lives on every cord, and lets other threads put modules there and take them away.</summary>
public class CordManageModule : Module
{
    Cord curCord = null!;

    public class RegisterModuleCall : MessageBase
    {
        public IModule Module = null!;
        public string? GroupId;
        public int Priority = (int)ModulePriority.Default;
    }

    /// <summary>Names the module itself, or else its type.</summary>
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
