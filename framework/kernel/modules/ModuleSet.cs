namespace Quorin;

/// <summary>Modules that are registered one by one and unregistered together, the last first.</summary>
public class ModuleSet
{
    readonly List<IModule> modules = [];

    public void Register(IModule module)
    {
        if (GameSystem.RegisterModule(module, null, ModulePriority.Default)) modules.Add(module);
    }

    public IModule? Register(string moduleName)
    {
        var module = GameSystem.DynamicRegisterModule(moduleName, null, ModulePriority.Default);
        if (module != null) modules.Add(module);
        return module;
    }

    public void UnregisterAll()
    {
        for (var i = modules.Count - 1; i >= 0; i--) GameSystem.UnregisterModule(modules[i]);
        modules.Clear();
    }
}
