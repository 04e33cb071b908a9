namespace Quorin;

/// <summary>
/// Keeps the registered modules and calls them in each phase of a frame, lowest priority first. Modules may come and go during a pass: a
/// new one is still called if its turn is yet to come, and one that has left is not called any more.
/// </summary>
public sealed partial class ModuleManager
{
    static readonly Comparison<ModuleInfo> byPriority = (a, b) => a.UpdatePriority.CompareTo(b.UpdatePriority);
    static readonly Comparison<ModuleInfo> byLatePriority = (a, b) => a.LateUpdatePriority.CompareTo(b.LateUpdatePriority);

    static readonly Action<ModuleInfo> callUpdate = info => info.Module.Update();
    static readonly Action<ModuleInfo> callFixedUpdate = info => info.Module.FixedUpdate();
    static readonly Action<ModuleInfo> callLastUpdate = info => info.Module.LastUpdate();
    static readonly Action<ModuleInfo> callLateUpdate = info => info.LateModule!.LateUpdate();

    readonly Dictionary<IModule, ModuleInfo> moduleInfos = new(ReferenceEqualityComparer.Instance);
    readonly FlexListIteration<ModuleInfo> updateModules = new([]);
    readonly FlexListIteration<ModuleInfo> lateUpdateModules = new([]);
    TypeParser parser = null!;
    int leftCount;

    /// <summary>All modules, including those that left during the current pass.</summary>
    public IReadOnlyDictionary<IModule, ModuleInfo> ModuleInfos => moduleInfos;

    public void Initialize(TypeParser parser) => this.parser = parser;

    /// <summary>Adds a module and tells it so; false when it is registered already.</summary>
    public bool Add(IModule module, int priority)
    {
        if (Contains(module))
        {
            EngineConsole.Error("ModuleManager.AddModule(): Registered twice: " + module.GetType().FullName);
            return false;
        }
        var info = new ModuleInfo(module, priority, isUpdating: !parser.Get(module.GetType()).IsNonUpdatingModule);
        moduleInfos[module] = info;
        if (info.IsUpdating) Insert(updateModules, info, byPriority);
        if (info.IsLateUpdating) Insert(lateUpdateModules, info, byLatePriority);
        Guard.Run(module.OnRegistered);
        return true;
    }

    /// <summary>Removes a module. False when it is unknown or being removed already, as its own clean-up may ask for that again.</summary>
    public bool Remove(IModule module)
    {
        if (!moduleInfos.TryGetValue(module, out var info) || info.IsLeaving) return false;
        info.IsLeaving = true;
        Guard.Run(module.OnUnregistering);
        EndLife(module);
        info.WaitToRemove = true;
        leftCount++;
        return true;
    }

    public bool Contains(IModule module) => moduleInfos.TryGetValue(module, out var info) && !info.WaitToRemove;

    /// <summary>The first module of exactly this type; null when there is none.</summary>
    public IModule? Find(Type type) => FindWhere(info => info.Module.GetType() == type);

    public IModule? Find(string typeName) => FindWhere(info => info.TypeName == typeName);

    /// <summary>The first module that is a <typeparamref name="T"/>; null when there is none.</summary>
    public T? Find<T>() where T : class
    {
        foreach (var info in moduleInfos.Values)
            if (!info.WaitToRemove && info.Module is T found)
                return found;
        return null;
    }

    /// <summary>Empties the list and fills it with every module that is a <typeparamref name="T"/>.</summary>
    public void Gather<T>(List<T> found) where T : class
    {
        found.Clear();
        foreach (var info in moduleInfos.Values)
            if (!info.WaitToRemove && info.Module is T module)
                found.Add(module);
    }

    /// <summary>The module's place in the order of updates; -1 when it is not updated.</summary>
    public int FindIndex(IModule module) => updateModules.List.FindIndex(info => info.Module == module);
    public int FindIndex(ILateUpdate module) => lateUpdateModules.List.FindIndex(info => info.LateModule == module);

    public void Update() => Pass(updateModules, callUpdate);
    public void FixedUpdate() => Pass(updateModules, callFixedUpdate);
    public void LastUpdate() => Pass(updateModules, callLastUpdate, isReverse: true);
    public void LateUpdate() => Pass(lateUpdateModules, callLateUpdate);

    public void Cleanup()
    {
        foreach (var module in moduleInfos.Keys.ToArray()) Remove(module);
        Purge();

        // A dictionary fills the places of removed entries in reverse order. Without this, the next start would find its modules reversed.
        if (moduleInfos.Count == 0) moduleInfos.Clear();
    }

    static void EndLife(IModule module)
    {
        switch (module)
        {
            case Module plain: plain.LifeNumber++; break;
            case StackModule stacked: stacked.LifeNumber++; break;
            case StepModule stepping: stepping.LifeNumber++; break;
        }
    }

    /// <summary>Inserts a module behind all others with the same or a lower number.</summary>
    static void Insert(FlexListIteration<ModuleInfo> modules, ModuleInfo info, Comparison<ModuleInfo> order)
    {
        var index = modules.List.Count;
        while (index > 0 && order(modules.List[index - 1], info) > 0) index--;
        modules.Insert(index, info);
    }

    void Pass(FlexListIteration<ModuleInfo> modules, Action<ModuleInfo> call, bool isReverse = false)
    {
        for (modules.Begin(isReverse); !modules.End(); modules.Next())
        {
            var info = modules.Current;
            if (info.WaitToRemove) continue;
            try
            {
                call(info);
            }
            catch (Exception e)
            {
                info.Report(e);
            }
        }
        if (leftCount > 0) Purge();
    }

    void Purge()
    {
        updateModules.RemoveAll(info => info.WaitToRemove);
        lateUpdateModules.RemoveAll(info => info.WaitToRemove);
        foreach (var (module, info) in moduleInfos)
            if (info.WaitToRemove)
                moduleInfos.Remove(module);
        leftCount = 0;
    }

    IModule? FindWhere(Func<ModuleInfo, bool> matches)
    {
        foreach (var info in moduleInfos.Values)
            if (!info.WaitToRemove && matches(info))
                return info.Module;
        return null;
    }
}
