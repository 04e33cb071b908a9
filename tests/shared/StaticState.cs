using System.Reflection;

namespace Fixtures;

/// <summary>
/// Remembers all static fields of the game as they are now, with the content of arrays, collections and the game's objects in them. Static
/// fields of generic types and caches shared by threads are left out.
/// </summary>
sealed class StaticState
{
    const BindingFlags OWN = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic;

    readonly List<Action> undo = [];
    readonly HashSet<object> known = new(ReferenceEqualityComparer.Instance);

    public StaticState()
    {
        foreach (var type in typeof(GameAssembly).Assembly.GetTypes())
            if (!type.ContainsGenericParameters) Keep(type.GetFields(OWN | BindingFlags.Static), owner: null);
    }

    public void PutBack() => undo.ForEach(restore => restore());

    void Keep(FieldInfo[] fields, object? owner)
    {
        foreach (var field in fields)
        {
            if (field.IsLiteral) continue;
            var value = field.GetValue(owner);
            if (!field.IsInitOnly) undo.Add(() => field.SetValue(owner, value));
            if (value != null && CanChange(value.GetType()) && known.Add(value)) KeepContent(value);
        }
    }

    void KeepContent(object value)
    {
        if (value is Array array)
        {
            var items = (Array)array.Clone();
            undo.Add(() => items.CopyTo(array, 0));
            return;
        }
        for (var type = value.GetType(); type != null; type = type.BaseType) Keep(type.GetFields(OWN | BindingFlags.Instance), value);
    }

    static bool CanChange(Type type) => type.IsArray || type.Namespace == "System.Collections.Generic"
        || !type.IsValueType && (type.Assembly == typeof(GameAssembly).Assembly || type.Assembly == typeof(FrameworkAssembly).Assembly);
}
