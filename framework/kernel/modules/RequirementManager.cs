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

    /// <summary>Brings every module to life that the object's class requires, or none of them.</summary>
    public bool AssureRequirement(object obj)
    {
        var info = parser.Get(obj.GetType());
        if (info.IsRequirementUnmet)
        {
            EngineConsole.Error("RequirementManager.AssureBaseCondition(): Requirement of this type is unmet: " + obj.GetType().FullName);
            return false;
        }
        for (var i = 0; i < info.Requirements.Count; i++)
        {
            if (AssureInstance(info.Requirements[i].MemberType, info.Requirements[i].Attribute.Resident, isManual: false)) continue;
            while (--i >= 0) ReleaseInstance(info.Requirements[i].MemberType, isManual: false);
            return false;
        }
        return true;
    }

    public void ReleaseRequirement(object obj)
    {
        if (parser.Find(obj.GetType()) is not { } info)
            EngineConsole.Error("RequirementManager.ReleaseBaseCondition(): Type not used before: " + obj.GetType().FullName);
        else if (!info.IsRequirementUnmet)
            foreach (var requirement in info.Requirements)
                ReleaseInstance(requirement.MemberType, isManual: false);
    }

    /// <summary>Requires a module by code instead of by a marked member.</summary>
    public bool AssureType(Type type) => AssureInstance(type, isResident: false, isManual: true);

    public void ReleaseType(Type type) => ReleaseInstance(type, isManual: true);

    /// <summary>A resident module stays when nobody needs it.</summary>
    public bool SetResident(Type type, bool value)
    {
        if (typeToInstanceInfo.GetValueOrDefault(type) is not { Instance: not null } info)
        {
            EngineConsole.Error("RequirementManager.SetResident(): No such type: " + type.FullName);
            return false;
        }
        info.IsResident = value;
        ReleaseIfUnused(info);
        return true;
    }

    /// <summary>Lets go of all that only stays by its residence or by code; what a registered object still needs goes with that object.</summary>
    public void ReleaseAllResidents()
    {
        foreach (var info in typeToInstanceInfo.Values) (info.IsResident, info.ManualCount) = (false, 0);
        foreach (var info in typeToInstanceInfo.Values.ToArray()) ReleaseIfUnused(info);
    }

    /// <summary>The very object was created here.</summary>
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

    bool AssureInstance(Type type, bool isResident, bool isManual)
    {
        if (!typeToInstanceInfo.TryGetValue(type, out var info)) typeToInstanceInfo[type] = info = new InstanceInfo();
        if (info.Instance == null && !Create(type, info)) return false;
        if (isManual) info.ManualCount++;
        else info.AutoCount++;
        info.IsResident |= isResident;
        return true;
    }

    /// <summary>The registration assures what the new module itself requires.</summary>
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

    void ReleaseInstance(Type type, bool isManual)
    {
        if (!typeToInstanceInfo.TryGetValue(type, out var info))
        {
            EngineConsole.Error("RequirementManager.ReleaseInstance(): No such type: " + type.FullName);
            return;
        }
        if ((isManual ? info.ManualCount : info.AutoCount) == 0)
        {
            EngineConsole.Error($"RequirementManager.ReleaseInstance(): RefCount INVALID: {type.FullName} / {info.AutoCount} / {info.ManualCount}");
            return;
        }
        if (isManual) info.ManualCount--;
        else info.AutoCount--;
        ReleaseIfUnused(info);
    }

    void ReleaseIfUnused(InstanceInfo info)
    {
        if (info.IsResident || info.AutoCount + info.ManualCount > 0 || info.Instance is not { } module) return;
        innerApi.UnregisterModule(module);
        info.Instance = null;
    }

    sealed class InstanceInfo
    {
        public IModule? Instance;
        public bool IsResident;
        public int AutoCount;
        public int ManualCount;
    }
}
