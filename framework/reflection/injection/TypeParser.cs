using System.Reflection;

namespace Quorin;

/// <summary>
/// Reflects a class once: under which types its instances are listed, which members want to be filled, which modules it
/// requires. Belongs to one loop and its thread.
/// </summary>
public partial class TypeParser
{
    /// <summary>Types that say nothing about an instance. One entity or module would be found in place of any other.</summary>
    static readonly Type[] internals =
    [
        typeof(Module), typeof(Logger.IOutput), typeof(ILiving),
        typeof(IEntityBase), typeof(IEntityUpdate),
        typeof(IDisposableEntityBase), typeof(IDisposableEntity), typeof(IDisposableEntity<>), typeof(IDisposableEntity<,>), typeof(IDisposableEntity<,,>), typeof(IDisposableEntity<,,,>),
        typeof(DisposableEntity), typeof(DisposableEntity<>), typeof(DisposableEntity<,>), typeof(DisposableEntity<,,>), typeof(DisposableEntity<,,,>),
        typeof(IResettableEntityBase), typeof(IResettableEntity), typeof(IResettableEntity<>), typeof(IResettableEntity<,>), typeof(IResettableEntity<,,>), typeof(IResettableEntity<,,,>),
        typeof(ResettableEntity), typeof(ResettableEntity<>), typeof(ResettableEntity<,>), typeof(ResettableEntity<,,>), typeof(ResettableEntity<,,,>),
        typeof(IPoolableEntityBase), typeof(IPoolableEntity), typeof(IPoolableEntity<>), typeof(IPoolableEntity<,>), typeof(IPoolableEntity<,,>), typeof(IPoolableEntity<,,,>),
        typeof(PoolableEntity<>), typeof(PoolableEntity<,>), typeof(PoolableEntity<,,>), typeof(PoolableEntity<,,,>),
    ];

    readonly Dictionary<Type, ClassInfo> classInfos = [];
    readonly Dictionary<Type, bool> typeToUseListing = [];
    readonly HashSet<Type> noListingGenDefTypes = [];

    // Classes whose record is being built; to meet one again means that requirements go in a circle.
    readonly HashSet<Type> processingTypes = [];

    /// <summary>Every class that has a record.</summary>
    public IReadOnlyCollection<Type> Types => classInfos.Keys;

    public void Initialize()
    {
        foreach (var type in internals) ExcludeListing(type);
    }

    public void Cleanup()
    {
        classInfos.Clear();
        typeToUseListing.Clear();
        noListingGenDefTypes.Clear();
        processingTypes.Clear();
    }

    /// <summary>The record of a class, built on first request.</summary>
    public ClassInfo Get(Type type) => Find(type) ?? CreateClassInfo(type)!;

    public ClassInfo Get(Type type, out bool isNew)
    {
        isNew = Find(type) == null;
        return Get(type);
    }

    /// <summary>The record when there is one; never builds.</summary>
    public ClassInfo? Find(Type type) => classInfos.GetValueOrDefault(type);

    public void ExcludeListing<T>() => ExcludeListing(typeof(T));

    /// <summary>Keeps a type, or all types made from a generic definition, out of listing.</summary>
    public void ExcludeListing(Type type)
    {
        if (type.IsGenericTypeDefinition) noListingGenDefTypes.Add(type);
        else typeToUseListing[type] = false;
    }

    public bool IsUsingListing(Type type)
    {
        if (!typeToUseListing.TryGetValue(type, out var isUsing))
            typeToUseListing[type] = isUsing = !(type.IsGenericType && noListingGenDefTypes.Contains(type.GetGenericTypeDefinition()));
        return isUsing;
    }

    /// <summary>None inside a circle.</summary>
    ClassInfo? CreateClassInfo(Type type)
    {
        if (!processingTypes.Add(type)) return null;
        var isRoot = type.BaseType == null || type.BaseType == typeof(object);
        var parent = isRoot ? null : Find(type.BaseType!) ?? CreateClassInfo(type.BaseType!);
        if (parent == null && !isRoot)
        {
            // A class requires its own subclass, which would miss all that it inherits.
            processingTypes.Remove(type);
            return null;
        }
        var info = new ClassInfo(type, parent);
        info.ListingTypes = DecideListingTypes(info);
        info.IsNonUpdatingModule = info.IsModule && IsNonUpdating(type);
        foreach (var member in type.GetDeclaredMembers(isStaticToo: false)) InspectMember(info, member);
        classInfos[type] = info;
        processingTypes.Remove(type);
        return info;
    }

    Type[] DecideListingTypes(ClassInfo info)
    {
        if (info.Type.HasAttribute<DoNotListingAttribute>(false)) ExcludeListing(info.Type);
        if (info.Type.GetAttribute<ListingOnlyAttribute>(false) is { } only)
        {
            if (only.Types.Length > 0) return only.Types;
            EngineConsole.Error("TypeCatalog.DecideEffectiveTypes(): [ListingOnly] has no types at all: " + info.Type.GetCodableName());
        }
        return [.. info.Types.Concat(info.Interfaces).Where(IsUsingListing)];
    }

    /// <summary>A module that leaves the per-frame operations as <see cref="Module"/> has them: empty.</summary>
    static bool IsNonUpdating(Type type)
    {
        if (type.IsInterface) return false;
        var map = type.GetInterfaceMap(typeof(IModule));
        for (var i = 0; i < map.InterfaceMethods.Length; i++)
            if (map.InterfaceMethods[i].Name is nameof(IModule.Update) or nameof(IModule.FixedUpdate) or nameof(IModule.LastUpdate)
                && map.TargetMethods[i].DeclaringType != typeof(Module))
                return false;
        return true;
    }
}
