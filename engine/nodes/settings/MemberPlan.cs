using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// The settings of a class, in declared order, base classes first: public fields, public read-write properties and what is marked
/// <see cref="SettingAttribute"/>, as far as a template can write their type. Templates set them, copies carry them over, curves move them.
/// </summary>
internal sealed class MemberPlan
{
    static readonly ConcurrentDictionary<Type, MemberPlan> plans = new();

    readonly Dictionary<string, SettingMember> byName = new(StringComparer.OrdinalIgnoreCase);

    MemberPlan(Type type)
    {
        Type = type;
        var members = new List<SettingMember>();
        foreach (var level in Levels(type))
            foreach (var member in Declared(level))
                Add(members, member);
        Members = [.. members];
        foreach (var member in Members) byName.TryAdd(member.Name, member);
    }

    public Type Type { get; }
    public SettingMember[] Members { get; }

    public static MemberPlan Of(Type type) => plans.GetOrAdd(type, static t => new(t));

    /// <summary>Makes the plans of classes, and of the records in them, on another thread, as each takes up to a millisecond.</summary>
    public static Task MakeAhead(Type[] types) => Task.Run(() =>
    {
        var seen = new HashSet<Type>(types);
        var left = new Queue<Type>(types);
        while (left.TryDequeue(out var type))
            foreach (var member in Of(type).Members)
                if ((SettingTypes.ElementOf(member.Type) ?? member.Type) is var part && SettingTypes.IsRecord(part) && seen.Add(part))
                    left.Enqueue(part);
    });

    /// <summary>Finds a setting by its name in templates, in capital or small letters.</summary>
    public SettingMember? Find(string name) => byName.GetValueOrDefault(name);

    void Add(List<SettingMember> members, MemberInfo member)
    {
        var setting = member.GetCustomAttribute<SettingAttribute>();
        if (member.IsDefined(typeof(RunTimeOnlyAttribute)) || member.IsDefined(typeof(NonSerializedAttribute))) return;
        if (member is FieldInfo { IsInitOnly: true } or FieldInfo { IsLiteral: true }) return;
        if (setting is null && !IsPublic(member)) return;
        if (member is PropertyInfo property)
        {
            if (!property.CanRead || !property.CanWrite || property.GetIndexParameters().Length > 0) return;
            // An overriding property is set through the base class's one.
            if (property.GetMethod!.GetBaseDefinition().DeclaringType != property.DeclaringType) return;
        }
        var type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        if (!SettingTypes.CanWrite(type)) return;
        var name = setting?.Name ?? member.Name;
        // A member that hides one of a base class, or takes over its name, replaces it.
        var hidden = members.FindIndex(m => m.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (hidden >= 0 && members[hidden].Renamed && setting?.Name is null) return;
        if (hidden >= 0) members.RemoveAt(hidden);
        members.Add(SettingMember.Create(member, name, setting?.Name is not null, Type));
    }

    static bool IsPublic(MemberInfo member) => member switch
    {
        FieldInfo field => field.IsPublic,
        PropertyInfo property => property.GetMethod is { IsPublic: true } && property.SetMethod is { IsPublic: true },
        _ => false,
    };

    /// <summary>The classes whose members count, base classes first, without the engine's own roots: id or name are no settings.</summary>
    static Stack<Type> Levels(Type type)
    {
        var levels = new Stack<Type>();
        for (var level = type; level is not null && !IsRoot(level); level = level.BaseType) levels.Push(level);
        return levels;
    }

    static bool IsRoot(Type type) =>
        type == typeof(object) || type == typeof(ValueType) || type == typeof(EngineObject) || type == typeof(Component) || type == typeof(Transform);

    static IEnumerable<MemberInfo> Declared(Type type) =>
        type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            .Where(m => m is FieldInfo { IsSpecialName: false } f && !f.Name.StartsWith('<') || m is PropertyInfo)
            .OrderBy(m => m is PropertyInfo p ? Order(type, p) : m.MetadataToken & 0xffffff);

    /// <summary>The place of a property among the members. Properties are numbered apart, so its hidden field's number is used.</summary>
    static int Order(Type type, PropertyInfo property) =>
        type.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic) is { } field
            ? field.MetadataToken & 0xffffff
            : 0x1000000 + (property.MetadataToken & 0xffffff);
}
