namespace Quorin;

/// <summary>Modules that are registered one by one and unregistered together.</summary>
public class ModuleSet
{
    public List<IModule> Modules { get; } = [];
    public List<string> ModuleNames { get; } = [];

    public void Register(IModule module)
    {
        if (GameSystem.RegisterModule(module, null, ModulePriority.Default)) Modules.Add(module);
    }

    public IModule? Register(string moduleName)
    {
        var module = GameSystem.DynamicRegisterModule(moduleName, null, ModulePriority.Default);
        if (module != null) ModuleNames.Add(moduleName);
        return module;
    }

    /// <summary>Unregisters all modules, last first. Those that were registered by name come after all others.</summary>
    public void UnregisterAll()
    {
        while (Modules.Count > 0) GameSystem.UnregisterModule(Modules.RemoveLast());
        while (ModuleNames.Count > 0) GameSystem.DynamicUnregisterModule(ModuleNames.RemoveLast());
    }
}
