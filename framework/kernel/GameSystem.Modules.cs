namespace Quorin;

// Registers modules and other objects, so that they take part in injection and messages.
public static partial class GameSystem
{
    public static bool RegisterModule(IModule module, string? groupId, ModulePriority priority) => RegisterModule(module, groupId, (int)priority);

    /// <summary>Injects a module, registers its handlers and tells it so. If that is refused or fails, nothing is left behind.</summary>
    public static bool RegisterModule(IModule module, string? groupId, int priority) => Registrar.Register(module, groupId, priority);

    /// <summary>Unregisters a module. Refuses for a module that was created because somebody requires it.</summary>
    public static bool UnregisterModule(IModule module) => Registrar.Unregister(module);

    public static bool UnregisterModule<T>() where T : class, IModule => FindModule<T>() is { } module && UnregisterModule(module);

    /// <summary>
    /// Unregisters all modules of a group, last first. With <paramref name="includeTopGroup"/> those of all groups stacked on it go first,
    /// topmost group first.
    /// </summary>
    public static void UnregisterModuleGroup(string groupId, bool includeTopGroup) => Registrar.UnregisterGroup(groupId, includeTopGroup);

    public static void UnregisterAllModules(bool includeSystemModule = false) => Registrar.UnregisterAll(includeSystemModule);

    public static T? FindModule<T>() where T : class => ModuleManager.Find<T>();
    public static IModule? FindModule(string moduleTypeName) => ModuleManager.Find(moduleTypeName);

    /// <summary>The domain of a registered <see cref="DomainModule{T}"/>; null when there is none.</summary>
    public static TDomain? FindDomain<TDomain>() where TDomain : Domain => ModuleManager.Find<DomainModule<TDomain>>()?.Domain;

    /// <summary>The module of this type, created if needed. Call <see cref="ReleaseModule{T}"/> when it is no longer needed.</summary>
    public static T? RequireModule<T>(bool isResident = false) where T : class, IModule
    {
        if (!RequirementManager.AssureType(typeof(T)))
        {
            EngineConsole.Error("GameSystem.RequireModule(): Unable to create module:  " + typeof(T).FullName);
            return null;
        }
        if (isResident) RequirementManager.SetResident(typeof(T), true);
        return FindModule<T>();
    }

    public static void ReleaseModule<T>() where T : class, IModule => RequirementManager.ReleaseType(typeof(T));
    public static void SetModuleNonresident<T>() where T : class, IModule => RequirementManager.SetResident(typeof(T), false);

    public static IModule? DynamicRegisterModule(string name, string? groupId, ModulePriority priority) =>
        DynamicRegisterModule<IModule>(name, groupId, priority);

    /// <summary>Creates and registers a module by the name of its class; null when there is no such class or it is refused.</summary>
    public static T? DynamicRegisterModule<T>(string name, string? groupId, ModulePriority priority) where T : class, IModule
    {
        if (AssemblyCatalog.Create<T>(name) is { } module) return RegisterModule(module, groupId, priority) ? module : null;
        EngineConsole.Error($"GameSystem.DynamicRegisterModule(): Can't find the module: {typeof(T).Name} / {name}");
        return null;
    }

    public static bool DynamicUnregisterModule(string moduleTypeName)
    {
        if (FindModule(moduleTypeName) is { } module) return UnregisterModule(module);
        EngineConsole.Error("GameSystem.DynamicUnregisterModule(): Can't find the module: " + moduleTypeName);
        return false;
    }

    /// <summary>Injects an object that is not a module, and registers its handlers.</summary>
    public static void RegisterObject(object obj, object? overrideFilter = null)
    {
        if (!RequirementManager.AssureRequirement(obj)) return;
        Inject(obj);
        Dispatcher.RegisterMethods(obj, overrideFilter);
    }

    public static void UnregisterObject(object obj, object? overrideFilter = null)
    {
        if (!IsInitialized)
        {
            EngineConsole.Warning("GameSystem.UnregisterObject(): Object unregistering happens after GameSystem cleaned up");
            return;
        }
        Dispatcher.UnregisterMethods(obj, overrideFilter);
        Uninject(obj);
        RequirementManager.ReleaseRequirement(obj);
    }

    /// <summary>Throws when the object is a module, because modules are registered in another way.</summary>
    public static void DebugCheckObjectValidity(object obj)
    {
        if (obj is IModule)
            throw new ArgumentException("GameSystem.Register/UnregisterObject(): Should not be used with Module: " + obj.GetType().FullName);
    }

    public static void Inject(object obj)
    {
        TypeCatalog.Inject(obj);
        AssetInjector.Inject(obj);
        PartCatalog.Inject(obj);
    }

    public static void Uninject(object obj)
    {
        PartCatalog.Uninject(obj);
        AssetInjector.Uninject(obj);
        TypeCatalog.Uninject(obj);
    }

    static void Wire(IModule module)
    {
        TypeCatalog.Register(module);
        Inject(module);
        Dispatcher.RegisterMethods(module);
        CommandManager.RegisterMethods(module);
    }

    static void Unwire(IModule module)
    {
        Guard.Run(() => CommandManager.UnregisterMethods(module));
        Guard.Run(() => Dispatcher.UnregisterMethods(module));
        Guard.Run(() => Uninject(module));
        Guard.Run(() => TypeCatalog.Unregister(module));
    }
}
