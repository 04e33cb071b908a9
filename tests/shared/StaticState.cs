using System.Reflection;

namespace Fixtures;

/// <summary>
/// The game's static switches, options and saved values as they are now: every public static field, and every static property that
/// anybody may set and that keeps its own value. What a list or other object holds is not copied.
/// </summary>
public sealed class StaticState
{
    const BindingFlags STATIC = BindingFlags.Static | BindingFlags.DeclaredOnly | BindingFlags.Public;

    static readonly FieldInfo[] fields =
        [.. typeof(GameAssembly).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters && !type.Name.StartsWith('<')).SelectMany(SettableFields)];

    readonly object?[] values = [.. fields.Select(field => field.GetValue(null))];

    public void PutBack()
    {
        foreach (var (field, value) in fields.Zip(values)) field.SetValue(null, value);
    }

    static IEnumerable<FieldInfo> SettableFields(Type type) =>
    [
        .. type.GetFields(STATIC).Where(field => !field.IsInitOnly && !field.IsLiteral),
        .. type.GetProperties(STATIC).Where(property => property.GetSetMethod() != null)
            .Select(property => type.GetField($"<{property.Name}>k__BackingField", BindingFlags.Static | BindingFlags.NonPublic)).OfType<FieldInfo>(),
    ];
}
