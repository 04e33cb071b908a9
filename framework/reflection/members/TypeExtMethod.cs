using System.Reflection;

namespace Quorin;

/// <summary>Answers questions about types, and writes their names as in source code.</summary>
public static class TypeExtMethod
{
    static readonly Dictionary<Type, string> keywords = new()
    {
        [typeof(bool)] = "bool", [typeof(byte)] = "byte", [typeof(sbyte)] = "sbyte", [typeof(char)] = "char",
        [typeof(short)] = "short", [typeof(ushort)] = "ushort", [typeof(int)] = "int", [typeof(uint)] = "uint",
        [typeof(long)] = "long", [typeof(ulong)] = "ulong", [typeof(float)] = "float", [typeof(double)] = "double",
        [typeof(string)] = "string", [typeof(void)] = "void",
    };

    public static bool HasDefaultConstructor(this Type type) => type.GetConstructor(Type.EmptyTypes) != null;

    /// <summary>Creates an object; null when there is no public constructor without parameters.</summary>
    public static object? InvokeDefaultConstructor(this Type type) =>
        type.GetConstructor(Type.EmptyTypes)?.Invoke(BindingFlags.DoNotWrapExceptions, binder: null, parameters: null, culture: null);

    /// <summary>Whether the type is made from this generic definition. Its base classes don't count.</summary>
    public static bool IsGenericOf(this Type type, Type genericDef) => type.IsConstructedGenericType && type.GetGenericTypeDefinition() == genericDef;

    public static bool IsList(this Type type) => type.IsGenericOf(typeof(List<>));
    public static bool IsHashSet(this Type type) => type.IsGenericOf(typeof(HashSet<>));
    public static bool IsDictionary(this Type type) => type.IsGenericOf(typeof(Dictionary<,>));
    public static bool IsNullable(this Type type) => type.IsGenericOf(typeof(Nullable<>));
    public static bool IsGenericContainer(this Type type) => type.IsList() || type.IsHashSet() || type.IsDictionary();
    public static bool IsContainer(this Type type) => type.IsArray || type.IsGenericContainer();

    /// <summary>The type of the elements of an array, list, hash set or nullable; null for all others, even dictionaries.</summary>
    public static Type? GetElementTypeEx(this Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsList() || type.IsHashSet() || type.IsNullable() ? type.GenericTypeArguments[0]
        : null;

    public static Type? GetGenericElementType(this Type type, int index) => type.GetGenericArguments().ElementAtOrDefault(index);

    public static bool HasInterface<T>(this Type type) => type.HasInterface(typeof(T));
    public static bool HasInterface(this Type type, Type interfaceType) => type.GetInterfaces().Contains(interfaceType);

    public static bool IsSubclassOfInclusive<T>(this Type type) => type.IsSubclassOfInclusive(typeof(T));
    public static bool IsSubclassOfInclusive(this Type type, Type parent) => type == parent || type.IsSubclassOf(parent);

    /// <summary>Whether a base class of the type is made from this generic definition. The type itself does not count.</summary>
    public static bool IsSubclassOfGenericDef(this Type type, Type genericDef)
    {
        for (var parent = type.BaseType; parent != null && parent != typeof(object); parent = parent.BaseType)
            if (parent.IsGenericOf(genericDef))
                return true;
        return false;
    }

    public static bool IsEqualsOverrided(this Type type) =>
        type.GetMethod(nameof(Equals), [typeof(object)]) is { } method && method.DeclaringType != typeof(object);

    public static bool IsEquatable(this Type type) => type.HasInterface(typeof(IEquatable<>).MakeGenericType(type));

    /// <summary>The type and all its base classes, beginning with the type itself or with the most basic one.</summary>
    public static List<Type> GetHierarchyTypes(this Type type, bool toDerivedClassOrder, bool excludeObject)
    {
        var types = new List<Type>();
        for (var level = type; level != null; level = level.BaseType)
            if (level != typeof(object) || !excludeObject)
                types.Add(level);
        if (toDerivedClassOrder) types.Reverse();
        return types;
    }

    /// <summary>
    /// The properties and then the fields that the type itself declares, public or not, in the order of the source. They are sorted because
    /// reflection guarantees no order, and the order of injection must not change from build to build.
    /// </summary>
    public static IEnumerable<MemberInfo> GetDeclaredMembers(this Type type, bool isStaticToo)
    {
        var flags = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | (isStaticToo ? BindingFlags.Static : 0);
        return type.GetProperties(flags).OrderBy(property => property.MetadataToken).Concat<MemberInfo>(type.GetFields(flags).OrderBy(field => field.MetadataToken));
    }

    /// <summary>The type's name as in source code, without its namespace if that is one of <paramref name="usings"/>.</summary>
    public static string GetCodableName(this Type type, IReadOnlyList<string>? usings = null)
    {
        if (keywords.TryGetValue(type, out var keyword)) return keyword;
        if (type.IsNullable()) return type.GenericTypeArguments[0].GetCodableName() + "?";

        var name = type.FullName ?? type.Name;
        if (type.IsConstructedGenericType)
        {
            var definition = type.GetGenericTypeDefinition().FullName!;
            var end = definition.IndexOf('`');
            if (end < 0) throw new ArgumentException("TypeExtMethod.GetCodableName(): It's GenericType. But can't find ` character: " + definition);
            name = $"{definition[..end]}<{string.Join(",", type.GenericTypeArguments.Select(argument => argument.GetCodableName(usings)))}>";
        }
        name = name.Replace('+', '.');
        return usings != null && TypeEx.SelectProperNamespace(name, usings) is { } space ? name[(space.Length + 1)..] : name;
    }
}
