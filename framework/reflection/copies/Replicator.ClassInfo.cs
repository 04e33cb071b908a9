using System.Reflection;

namespace Quorin;

public static partial class Replicator
{
    public enum ContainerType { None, Array, List, HashSet, Dictionary }

    /// <summary>How to copy objects of one type.</summary>
    sealed class ClassInfo(Type type)
    {
        public Type Type => type;
        public bool IsCloneable { get; } = !type.IsArray && type.IsAssignableTo(typeof(ICloneable));

        /// <summary>Whether copies can share the objects. False while the type is inspected, as fields may be of the same type.</summary>
        public bool IsFlattenType { get; set; }

        public List<FieldInfo> FlattenFields { get; } = [];
        public List<FieldInfo> RegularFields { get; } = [];

        /// <summary>Copies a container; null for other types, which are copied field by field.</summary>
        public ClonerBase? Cloner { get; set; }
    }

    static readonly TlsSlot<Dictionary<Type, ClassInfo>> cacheSlot = new();

    /// <summary>The kind of container. A class that derives from one does not count: it is copied field by field.</summary>
    public static ContainerType GetContainerType(Type type) =>
        type.IsArray ? ContainerType.Array
        : type.IsList() ? ContainerType.List
        : type.IsHashSet() ? ContainerType.HashSet
        : type.IsDictionary() ? ContainerType.Dictionary
        : ContainerType.None;

    static ClassInfo GetClassInfo(Type type)
    {
        var cache = cacheSlot.GetOrNew();
        if (cache.TryGetValue(type, out var info)) return info;
        cache[type] = info = new(type);
        info.Cloner = MakeCloner(type);
        if (info.Cloner != null) return info;

        foreach (var field in type.GetFields(BIND_FLAGS))
            (GetClassInfo(field.FieldType).IsFlattenType ? info.FlattenFields : info.RegularFields).Add(field);
        info.IsFlattenType = type.IsValueType
            ? !info.IsCloneable && (type.IsPrimitive || info.RegularFields.Count == 0)
            : type == typeof(string) || !info.IsCloneable && type.HasAttribute<ImmutableAttribute>(inherit: false);
        return info;
    }

    static ClonerBase? MakeCloner(Type type)
    {
        var cloner = GetContainerType(type) switch
        {
            ContainerType.Array => typeof(ArrayCloner<>).MakeGenericType(type.GetElementType()!),
            ContainerType.List => typeof(ListCloner<>).MakeGenericType(type.GenericTypeArguments),
            ContainerType.HashSet => typeof(HashSetCloner<>).MakeGenericType(type.GenericTypeArguments),
            ContainerType.Dictionary => typeof(DictionaryCloner<,>).MakeGenericType(type.GenericTypeArguments),
            _ => null,
        };
        return cloner == null ? null : (ClonerBase?)Activator.CreateInstance(cloner);
    }
}
