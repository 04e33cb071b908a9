using System.Reflection;

namespace Quorin;

/// <summary>
/// Owns the entities in its members marked <see cref="DomainSetupAttribute"/>. A domain class sets them up itself, between
/// <see cref="BeginSetup"/> and <see cref="EndSetup"/>, in the order and with the arguments it chooses; the clean-up takes all of them along.
/// </summary>
public abstract class Domain
{
    readonly List<Member> members = [];
    bool isLeaving;

    public bool IsInitialized { get; private set; }

    /// <summary>Gets the domain's per-frame update; read from its member when a set-up begins.</summary>
    public EntityBase? Pulser { get; private set; }

    /// <summary>Runs while the domain's entities are still alive.</summary>
    protected abstract void OnCleanup();

    /// <summary>From here on others are injected with the domain.</summary>
    public void BeginSetup()
    {
        Cleanup();
        BeginInitialize();
    }

    public void EndSetup() => IsInitialized = true;

    /// <summary>Instead of <see cref="EndSetup"/>, when the domain can't be set up.</summary>
    public void RevokeSetup() => End();

    public void BeginInitialize()
    {
        ParseMembers();
        SetPulser();
        GameSystem.TypeCatalog.Register(this);
    }

    public void EndInitialize() => EndSetup();
    public void RevokeInitialize() => RevokeSetup();

    public void Cleanup()
    {
        if (IsInitialized) End();
    }

    /// <summary>Complete, whatever fails on the way: the next stage must not find this one's board.</summary>
    void End()
    {
        if (isLeaving) return;
        isLeaving = true;
        Guard.Run(OnCleanup);
        CleanupDomainEntity();
        GameSystem.TypeCatalog.Unregister(this);
        IsInitialized = false;
        isLeaving = false;
    }

    void CleanupDomainEntity()
    {
        foreach (var member in members) Guard.Run(() => (member.Get(this) as EntityBase)?.Cleanup());
    }

    void SetPulser()
    {
        if (members.Find(member => member.IsPulser) is { } pulser) Pulser = pulser.Get(this) as EntityBase;
    }

    void ParseMembers()
    {
        if (members.Count > 0) return;
        var levels = GetType().GetHierarchyTypes(toDerivedClassOrder: false, excludeObject: true);
        foreach (var info in levels.SelectMany(level => level.GetDeclaredMembers(isStaticToo: false)))
        {
            if (!info.HasAttribute<DomainSetupAttribute>(true)) continue;
            if (info.GetFieldOrPropertyType()!.IsSubclassOf(typeof(EntityBase)))
                members.Add(new Member(info, info.HasAttribute<PulserAttribute>(true)));
            else
                EngineConsole.Error("Domain.ParseMembers(): [DomainSetup] should be used to Entity: " + info.DumpString());
        }
    }

    sealed record Member(MemberInfo Info, bool IsPulser)
    {
        public object? Get(object target) => Info.GetValue(target);
    }
}

/// <summary>Marks an entity that belongs to its domain and ends with it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class DomainSetupAttribute(object? name = null) : Attribute
{
    public object? Name => name;
}

/// <summary>Marks the one entity of a domain that is updated each frame.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class PulserAttribute : Attribute;
