using System.Reflection;

namespace Quorin;

/// <summary>
/// A group of entities with a common life, such as all of one board: the members marked with <see cref="DomainSetupAttribute"/>. The
/// derived class sets them up between <see cref="BeginSetup"/> and <see cref="EndSetup"/>, in the order and with the arguments it chooses;
/// the domain cleans them all up.
/// </summary>
public abstract class Domain
{
    readonly List<Member> members = [];
    bool isLeaving;

    public bool IsInitialized { get; private set; }

    /// <summary>The entity whose update is called in every frame, on behalf of the whole domain; null when no member is marked.</summary>
    public EntityBase? Pulser { get; private set; }

    /// <summary>Called at the start of the clean-up, while the domain's entities are still alive.</summary>
    protected abstract void OnCleanup();

    /// <summary>Begins a set-up, after cleaning up the last one. From here on the domain can be injected into others.</summary>
    public void BeginSetup()
    {
        Cleanup();
        BeginInitialize();
    }

    public void EndSetup() => IsInitialized = true;

    /// <summary>To be called instead of <see cref="EndSetup"/> when the domain can't be set up.</summary>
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

    /// <summary>Ends all entities, even if one of them throws: the next stage must not find the board of this one.</summary>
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

/// <summary>Marks an entity that belongs to its domain and is cleaned up with it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class DomainSetupAttribute(object? name = null) : Attribute
{
    public object? Name => name;
}

/// <summary>Marks the one entity of a domain that is updated each frame.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class PulserAttribute : Attribute;
