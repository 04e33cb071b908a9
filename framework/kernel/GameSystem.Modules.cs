namespace Quorin;

/// <summary>Modules and other objects that take part in injection and messages.</summary>
public static partial class GameSystem
{
    public static bool RegisterModule(IModule module, string? groupId, ModulePriority priority) => RegisterModule(module, groupId, (int)priority);

    /// <summary>Wires a module up, then tells it so. Refused or failed, it leaves nothing behind.</summary>
    public static bool RegisterModule(IModule module, string? groupId, int priority)
    {
        if (ModuleManager.Contains(module))
        {
            EngineConsole.Error("ModuleManager.AddModule(): Registered twice: " + module.GetType().FullName);
            return false;
        }
        if (!groupId.IsNullOrEmpty() && !GroupManager.AddMember(groupId, module)) return false;
        if (!RequirementManager.AssureRequirement(module))
        {
            GroupManager.RemoveMember(module);
            return false;
        }
        try
        {
            TypeCatalog.Register(module);
            Inject(module);
            Dispatcher.RegisterMethods(module);
            CommandManager.RegisterMethods(module);
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            Unwire(module);
            GroupManager.RemoveMember(module);
            return false;
        }
        return ModuleManager.Add(module, priority);
    }

    /// <summary>Not for modules that were created because somebody requires them.</summary>
    public static bool UnregisterModule(IModule module)
    {
        if (!RequirementManager.IsManaged(module)) return DoUnregisterModule(module);
        EngineConsole.Error($"GameSystem.UnregisterModule(): {module.GetType().FullName} is craeted by Requirement. You shouldn't unregister manually. ");
        return false;
    }

    public static bool UnregisterModule<T>() where T : class, IModule => FindModule<T>() is { } module && UnregisterModule(module);

    internal static bool DoUnregisterModule(IModule module)
    {
        if (!GroupManager.RemoveMember(module) || !ModuleManager.Remove(module)) return false;
        Unwire(module);
        return true;
    }

    /// <summary>Empties a group, the last registered first; with <paramref name="includeTopGroup"/> also all that is stacked on it, topmost first.</summary>
    public static void UnregisterModuleGroup(string groupId, bool includeTopGroup)
    {
        if (includeTopGroup)
        {
            foreach (var stacked in GroupManager.GetTopmostGroupList(groupId)) UnregisterModuleGroup(stacked.Id, false);
            return;
        }
        var members = GroupManager.GetGroup(groupId).Members;
        while (members.Count > 0)
        {
            var module = (IModule)members[^1];
            if (!GroupManager.RemoveMember(module)) return;
            UnregisterModule(module);
        }
    }

    public static void UnregisterAllModules(bool includeSystemModule = false)
    {
        var modules = new List<IModule>();
        ModuleManager.Gather(modules);
        foreach (var module in modules)
            if (!GroupManager.IsAdded(module) && !RequirementManager.IsManaged(module))
                UnregisterModule(module);
        foreach (var group in GroupManager.GetTopmostGroupList())
            if (includeSystemModule || group.Id != BuiltinModuleGroup.SYSTEM)
                UnregisterModuleGroup(group.Id, false);
        if (!includeSystemModule) return;
        RequirementManager.ReleaseAllAutoResidents();
        RequirementManager.ReleaseAllResidents();
    }

    public static T? FindModule<T>() where T : class => ModuleManager.Find<T>();
    public static IModule? FindModule(string moduleTypeName) => ModuleManager.Find(moduleTypeName);

    /// <summary>The domain of a registered domain module.</summary>
    public static TDomain? FindDomain<TDomain>() where TDomain : Domain => ModuleManager.Find<DomainModule<TDomain>>()?.Domain;

    /// <summary>The module of that type, created when nobody has needed it yet. <see cref="ReleaseModule{T}"/> lets it go.</summary>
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

    /// <summary>Creates a module by the name of its class; none when there is no such class or the registration is refused.</summary>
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

    /// <summary>For objects that are no modules: injects them and registers their handlers.</summary>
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

    /// <summary>Throws for a module, which has a registration of its own.</summary>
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

    /// <summary>The reverse of the wiring in <see cref="RegisterModule(IModule, string?, int)"/>; always complete.</summary>
    static void Unwire(IModule module)
    {
        Guard.Run(() => CommandManager.UnregisterMethods(module));
        Guard.Run(() => Dispatcher.UnregisterMethods(module));
        Guard.Run(() => Uninject(module));
        Guard.Run(() => TypeCatalog.Unregister(module));
        Guard.Run(() => RequirementManager.ReleaseRequirement(module));
    }
}
