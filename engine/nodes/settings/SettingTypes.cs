using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Which types a template can write, and so which members are settings.</summary>
internal static class SettingTypes
{
    static readonly ConcurrentDictionary<Type, bool> known = new();

    public static bool CanWrite(Type type) => known.GetOrAdd(type, static t => Test(t, []));

    /// <summary>Whether a type is written as a single text, as numbers, colours and curves are.</summary>
    public static bool IsValue(Type type) => ValueText.Knows(type);

    /// <summary>Whether a type is written as a path, as nodes and components are; in a copied tree it then leads to the copy.</summary>
    public static bool IsInTree(Type type) => type == typeof(SceneNode) || typeof(Component).IsAssignableFrom(type);

    /// <summary>The type of the entries of an array or list; null for anything else.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsSZArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>Whether a type is written as an element of its own: a class or structure without private state.</summary>
    public static bool IsRecord(Type type) => !IsValue(type) && !typeof(EngineObject).IsAssignableFrom(type) && ElementOf(type) is null && CanWrite(type);

    static bool Test(Type type, HashSet<Type> above)
    {
        if (IsValue(type) || typeof(EngineObject).IsAssignableFrom(type)) return true;
        if (ElementOf(type) is { } element) return Test(element, above);
        if (type.IsInterface || type.IsAbstract || type.IsPrimitive || type.IsPointer || type.IsByRefLike || type.ContainsGenericParameters) return false;
        if (typeof(Delegate).IsAssignableFrom(type) || typeof(System.Collections.IEnumerable).IsAssignableFrom(type) || type.Namespace?.StartsWith("System") == true) return false;
        if (!type.IsValueType && type.GetConstructor([]) is null) return false;
        if (!above.Add(type)) return true;
        var fields = 0;
        for (var level = type; level != typeof(object) && level != typeof(ValueType) && level is not null; level = level.BaseType)
            foreach (var field in level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (!IsOpen(level, field)) return false;
                if (Test(field.FieldType, above)) fields++;
            }
        above.Remove(type);
        return fields > 0;
    }

    static bool IsOpen(Type type, FieldInfo field)
    {
        if (field.IsPublic || field.IsDefined(typeof(SettingAttribute))) return true;
        if (!field.Name.StartsWith('<')) return false;
        var property = type.GetProperty(field.Name[1..field.Name.IndexOf('>')], BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
        return property is { GetMethod.IsPublic: true, SetMethod.IsPublic: true } || property?.IsDefined(typeof(SettingAttribute)) == true;
    }
}
