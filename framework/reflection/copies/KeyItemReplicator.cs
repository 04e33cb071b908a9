using System.Reflection;

namespace Quorin;

/// <summary>Copies and compares items field by field. A field marked by <see cref="KeyAttribute"/> is the key. Main thread only.</summary>
public static class KeyItemReplicator
{
    public sealed record ItemInfo(FieldInfo Field, bool IsKey, bool IsDeepCopyRequired);

    public sealed record ClassInfo(Type Type, ItemInfo? KeyItem, List<ItemInfo> Items, Dictionary<string, ItemInfo> NameToItem);

    static readonly Dictionary<Type, ClassInfo> classes = [];

    public static ClassInfo GetClassInfo(Type type) => classes.TryGetValue(type, out var known) ? known : classes[type] = Analyse(type);

    /// <summary>Copies all fields. False, and nothing is copied, when the types differ.</summary>
    public static bool Copy(object from, object to) => CopyFields(from, to, withKey: true);

    /// <summary>Copies all fields except the key. False, and nothing is copied, when the types differ.</summary>
    public static bool CopyWithoutKey(object from, object to) => CopyFields(from, to, withKey: false);

    /// <summary>Copies the fields that have the same name and type in both objects.</summary>
    public static void Transfer(object from, object to)
    {
        var targets = GetClassInfo(to.GetType()).NameToItem;
        foreach (var item in GetClassInfo(from.GetType()).Items)
            if (targets.TryGetValue(item.Field.Name, out var target) && target.Field.FieldType == item.Field.FieldType)
                target.Field.SetValue(to, item.Field.GetValue(from));
    }

    /// <summary>True when both objects have the same type and all their fields are equal, including the key.</summary>
    public static bool Compare(object lhs, object rhs) => lhs.GetType() == rhs.GetType()
        && GetClassInfo(lhs.GetType()).Items.TrueForAll(item => Equals(item.Field.GetValue(lhs), item.Field.GetValue(rhs)));

    public static object? GetKey(object item) => KeyField(item).GetValue(item);

    public static T? GetKey<T>(object item) => (T?)GetKey(item);

    public static void SetKey(object item, object? key) => KeyField(item).SetValue(item, key);

    static ClassInfo Analyse(Type type)
    {
        var items = type.GetFields(Replicator.BIND_FLAGS)
            .Select(field => new ItemInfo(field, field.IsDefined(typeof(KeyAttribute)), field.IsDefined(typeof(DeepCopyAttribute))))
            .ToList();
        var keys = items.FindAll(item => item.IsKey);
        if (keys.Count > 1) throw new InvalidOperationException("There should be only one [Key] field: " + keys[1].Field.Name);
        return new(type, keys.FirstOrDefault(), items, items.ToDictionary(item => item.Field.Name));
    }

    static bool CopyFields(object from, object to, bool withKey)
    {
        if (from.GetType() != to.GetType()) return false;
        foreach (var item in GetClassInfo(from.GetType()).Items)
            if (withKey || !item.IsKey)
                item.Field.SetValue(to, item.Field.GetValue(from));
        return true;
    }

    static FieldInfo KeyField(object item) =>
        GetClassInfo(item.GetType()).KeyItem?.Field ?? throw new InvalidOperationException("No key found: " + item.GetType().FullName);
}
