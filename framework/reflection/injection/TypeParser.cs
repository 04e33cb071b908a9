using System.Reflection;

namespace Quorin;

/// <summary>
/// Inspects each class once: by which types its objects can be found, which members are to be filled, and which modules it requires. Only
/// for the thread of one loop.
/// </summary>
public partial class TypeParser
{
    /// <summary>Types by which no object can be found, because so many have them that the result would be any module or entity.</summary>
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

    // The classes that are being inspected. If one is reached again, the requirements go in a circle.
    readonly HashSet<Type> processingTypes = [];

    /// <summary>All classes that have been inspected.</summary>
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

    /// <summary>Describes a class. It is inspected on the first request.</summary>
    public ClassInfo Get(Type type) => Find(type) ?? CreateClassInfo(type)!;

    public ClassInfo Get(Type type, out bool isNew)
    {
        isNew = Find(type) == null;
        return Get(type);
    }

    /// <summary>Describes a class if it has been inspected already; else null.</summary>
    public ClassInfo? Find(Type type) => classInfos.GetValueOrDefault(type);

    public void ExcludeListing<T>() => ExcludeListing(typeof(T));

    /// <summary>Makes it impossible to find objects by a type, or by all types made from a generic definition.</summary>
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

    /// <summary>Inspects a class; null when that is being done already, which means that requirements go in a circle.</summary>
    ClassInfo? CreateClassInfo(Type type)
    {
        if (!processingTypes.Add(type)) return null;
        var isRoot = type.BaseType == null || type.BaseType == typeof(object);
        var parent = isRoot ? null : Find(type.BaseType!) ?? CreateClassInfo(type.BaseType!);
        if (parent == null && !isRoot)
        {
            // The base class requires this class. It has not been inspected completely, so what is inherited from it would be missing.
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

    /// <summary>Whether a module does not override any of the update methods, so that it need not be called in each frame.</summary>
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
