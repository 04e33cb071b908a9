using System.Reflection;

namespace Quorin;

/// <summary>What kind of type it is, and what it is called.</summary>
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

    /// <summary>None when there is no public constructor without parameters.</summary>
    public static object? InvokeDefaultConstructor(this Type type) =>
        type.GetConstructor(Type.EmptyTypes)?.Invoke(BindingFlags.DoNotWrapExceptions, binder: null, parameters: null, culture: null);

    /// <summary>The type itself is made from the definition, not one of its bases.</summary>
    public static bool IsGenericOf(this Type type, Type genericDef) => type.IsConstructedGenericType && type.GetGenericTypeDefinition() == genericDef;

    public static bool IsList(this Type type) => type.IsGenericOf(typeof(List<>));
    public static bool IsHashSet(this Type type) => type.IsGenericOf(typeof(HashSet<>));
    public static bool IsDictionary(this Type type) => type.IsGenericOf(typeof(Dictionary<,>));
    public static bool IsNullable(this Type type) => type.IsGenericOf(typeof(Nullable<>));
    public static bool IsGenericContainer(this Type type) => type.IsList() || type.IsHashSet() || type.IsDictionary();
    public static bool IsContainer(this Type type) => type.IsArray || type.IsGenericContainer();

    /// <summary>What an array, list, hash set or nullable holds; none for everything else, dictionaries included.</summary>
    public static Type? GetElementTypeEx(this Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsList() || type.IsHashSet() || type.IsNullable() ? type.GenericTypeArguments[0]
        : null;

    public static Type? GetGenericElementType(this Type type, int index) => type.GetGenericArguments().ElementAtOrDefault(index);

    public static bool HasInterface<T>(this Type type) => type.HasInterface(typeof(T));
    public static bool HasInterface(this Type type, Type interfaceType) => type.GetInterfaces().Contains(interfaceType);

    public static bool IsSubclassOfInclusive<T>(this Type type) => type.IsSubclassOfInclusive(typeof(T));
    public static bool IsSubclassOfInclusive(this Type type, Type parent) => type == parent || type.IsSubclassOf(parent);

    /// <summary>One of the bases is made from the definition; the type itself does not count.</summary>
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

    /// <summary>The type and its bases, the most derived first or last.</summary>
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
    /// Properties and fields that the type itself declares, public or not: first the properties, then the fields, each as they stand in
    /// the source. Reflection promises no order, and what is injected first should not change from build to build.
    /// </summary>
    public static IEnumerable<MemberInfo> GetDeclaredMembers(this Type type, bool isStaticToo)
    {
        var flags = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | (isStaticToo ? BindingFlags.Static : 0);
        return type.GetProperties(flags).OrderBy(property => property.MetadataToken).Concat<MemberInfo>(type.GetFields(flags).OrderBy(field => field.MetadataToken));
    }

    /// <summary>The type as source code writes it, with its namespace unless that is among <paramref name="usings"/>.</summary>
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
