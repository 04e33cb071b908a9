namespace Quorin;

// Manages the cord's modules and objects, on its own thread. Others send messages to CordManageModule.
public partial class Cord
{
    public bool RegisterModule(IModule module, string? groupId, ModulePriority priority) => RegisterModule(module, groupId, (int)priority);
    public bool RegisterModule(IModule module, string? groupId, int priority) => registrar.Register(module, groupId, priority);

    /// <summary>Unregisters a module. Refuses for a module that was created because somebody requires it.</summary>
    public bool UnregisterModule(IModule module) => registrar.Unregister(module);

    public bool UnregisterModule<TModule>() where TModule : class, IModule => FindModule<TModule>() is { } module && UnregisterModule(module);
    public void UnregisterModuleGroup(string groupId, bool includeTopGroup) => registrar.UnregisterGroup(groupId, includeTopGroup);
    public TModule? FindModule<TModule>() where TModule : class => ModuleManager.Find<TModule>();

    public void RegisterObject(object obj, object? overrideFilter = null)
    {
        TypeCatalog.Inject(obj);
        PartCatalog.Inject(obj);
        Dispatcher.RegisterMethods(obj, overrideFilter);
    }

    public void UnregisterObject(object obj, object? overrideFilter = null)
    {
        Dispatcher.UnregisterMethods(obj, overrideFilter);
        PartCatalog.Uninject(obj);
        TypeCatalog.Uninject(obj);
    }

    void Wire(IModule module)
    {
        TypeCatalog.Register(module);
        TypeCatalog.Inject(module);
        Dispatcher.RegisterMethods(module);
    }

    void Unwire(IModule module)
    {
        Guard.Run(() => Dispatcher.UnregisterMethods(module));
        Guard.Run(() => TypeCatalog.Uninject(module));
        Guard.Run(() => TypeCatalog.Unregister(module));
    }
}
