using System.Reflection;
using System.Text;

namespace Quorin;

/// <summary>Creates modules when the first object that needs them is registered, and unregisters them after the last.</summary>
public sealed class RequirementManager
{
    readonly Dictionary<Type, InstanceInfo> typeToInstanceInfo = [];
    TypeParser parser = null!;
    Cord? cord;
    ICordInnerAPI innerApi = null!;

    public void Initialize(TypeParser parser, Cord? cord, ICordInnerAPI innerApi) =>
        (this.parser, this.cord, this.innerApi) = (parser, cord, innerApi);

    public void Cleanup(bool printUnreleased)
    {
        if (printUnreleased) PrintUnreleased();
        typeToInstanceInfo.Clear();
    }

    /// <summary>Creates all modules that the object requires. False when one can't be created; then none of them is kept.</summary>
    public bool AssureRequirement(object obj) => AssureBaseCondition(obj.GetType()) != null;

    public void ReleaseRequirement(object obj) => ReleaseBaseCondition(obj.GetType());

    /// <summary>Requires a module by a call instead of by a marked member.</summary>
    public bool AssureType(Type type) => AssureInstance(type, isResident: false, isManual: true);

    public void ReleaseType(Type type) => ReleaseInstance(type, isManual: true);

    /// <summary>Creates all modules that a class requires. Returns what is known about the class; null when that fails.</summary>
    public TypeParser.ClassInfo? AssureBaseCondition(Type type)
    {
        var info = parser.Get(type);
        if (info.IsRequirementUnmet)
        {
            EngineConsole.Error("RequirementManager.AssureBaseCondition(): Requirement of this type is unmet: " + type.FullName);
            return null;
        }
        for (var i = 0; i < info.Requirements.Count; i++)
        {
            if (AssureInstance(info.Requirements[i].MemberType, info.Requirements[i].Attribute.Resident, isManual: false)) continue;
            EngineConsole.Error("RequirementManager.AssureBaseCondition(): WTH. Shouldn't fail: " + type.FullName);
            while (--i >= 0) ReleaseInstance(info.Requirements[i].MemberType, isManual: false);
            return null;
        }
        return info;
    }

    public bool ReleaseBaseCondition(Type type)
    {
        if (parser.Find(type) is not { } info)
        {
            EngineConsole.Error("RequirementManager.ReleaseBaseCondition(): Type not used before: " + type.FullName);
            return false;
        }
        if (info.IsRequirementUnmet) return false;
        foreach (var requirement in info.Requirements) ReleaseInstance(requirement.MemberType, isManual: false);
        return true;
    }

    /// <summary>Counts one more need of a module, and creates it if it is the first.</summary>
    public bool AssureInstance(Type type, bool isResident, bool isManual)
    {
        var info = typeToInstanceInfo.GetOrNew(type);

        // Count first: if another object needs the module only for a moment while it starts, it must not end with that one.
        info.Increase(isManual);
        if (info.Instance == null && !Create(type, info))
        {
            info.Decrease(isManual);
            return false;
        }
        info.IsResident |= isResident;
        return true;
    }

    public void ReleaseInstance(Type type, bool isManual)
    {
        if (!typeToInstanceInfo.TryGetValue(type, out var info))
            EngineConsole.Error("RequirementManager.ReleaseInstance(): No such type: " + type.FullName);
        else if (!info.Decrease(isManual))
            EngineConsole.Error($"RequirementManager.ReleaseInstance(): RefCount INVALID: {type.FullName} / {info.AutoCount} / {info.ManualCount}");
        else
            ReleaseIfUnused(info);
    }

    /// <summary>Sets whether a module stays when nobody needs it.</summary>
    public bool SetResident(Type type, bool value)
    {
        if (typeToInstanceInfo.GetValueOrDefault(type) is not { Instance: not null } info)
        {
            EngineConsole.Error("RequirementManager.SetResident(): No such type: " + type.FullName);
            return false;
        }
        DoSetResident(info, value);
        return true;
    }

    /// <summary>Releases modules that stay only because a marked member asked for it. Those that are still needed go later.</summary>
    public void ReleaseAllAutoResidents()
    {
        foreach (var info in typeToInstanceInfo.Values.ToArray())
            if (info is { IsResident: true, ManualCount: 0 })
                DoSetResident(info, false);
    }

    /// <summary>For the end of the game: drops all needs declared by calls, and unregisters all resident modules, even if needed.</summary>
    public void ReleaseAllResidents()
    {
        var all = typeToInstanceInfo.Values.ToArray();
        var residents = Array.FindAll(all, info => info.IsResident);
        foreach (var info in all) (info.IsResident, info.ManualCount) = (false, 0);

        // Modules that nobody needs go first, so that each leaves before the modules that it requires.
        foreach (var info in all) ReleaseIfUnused(info);
        foreach (var info in residents) Release(info);
    }

    /// <summary>Whether this object is a module that was created here.</summary>
    public bool IsManaged(object obj) => typeToInstanceInfo.TryGetValue(obj.GetType(), out var info) && ReferenceEquals(info.Instance, obj);

    public string Dump() => $"Requirement Status: Count={Instances.Count()}\n" + DumpInstances();

    public void PrintUnreleased()
    {
        if (Instances.Any()) EngineConsole.Error($"RequirementManager: {Instances.Count()} instances unreleased.\n" + DumpInstances());
    }

    IEnumerable<KeyValuePair<Type, InstanceInfo>> Instances => typeToInstanceInfo.Where(pair => pair.Value.Instance != null);

    string DumpInstances()
    {
        var text = new StringBuilder();
        foreach (var (type, info) in Instances) text.Append($"  {type.FullName}: {info.AutoCount},{info.ManualCount}\n");
        return text.ToString();
    }

    /// <summary>Creates and registers the module. Its registration also provides what it requires itself.</summary>
    bool Create(Type type, InstanceInfo info)
    {
        if (Construct(type) is not { } module) return false;
        info.Instance = module;
        if (cord.ExtendedRegisterModule(module, null, ModulePriority.Default)) return true;
        info.Instance = null;
        return false;
    }

    IModule? Construct(Type type)
    {
        try
        {
            return parser.Get(type).DefaultConstructor?.Invoke(BindingFlags.DoNotWrapExceptions, null, null, null) as IModule;
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            return null;
        }
    }

    void DoSetResident(InstanceInfo info, bool isResident)
    {
        info.IsResident = isResident;
        ReleaseIfUnused(info);
    }

    void ReleaseIfUnused(InstanceInfo info)
    {
        if (info is { IsResident: false, TotalCount: 0 }) Release(info);
    }

    void Release(InstanceInfo info)
    {
        if (info.Instance == null) return;
        innerApi.UnregisterModule(info.Instance);
        info.Instance = null;
    }

    sealed class InstanceInfo
    {
        public IModule? Instance;
        public bool IsResident;
        public int AutoCount;
        public int ManualCount;

        public int TotalCount => AutoCount + ManualCount;

        public void Increase(bool isManual) => Count(isManual)++;

        /// <summary>Counts one need less; false when there was none.</summary>
        public bool Decrease(bool isManual)
        {
            if (Count(isManual) == 0) return false;
            Count(isManual)--;
            return true;
        }

        ref int Count(bool isManual) => ref isManual ? ref ManualCount : ref AutoCount;
    }
}
