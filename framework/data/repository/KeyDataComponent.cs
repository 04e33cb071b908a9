using System.Reflection;

namespace Quorin;

/// <summary>Writes <see cref="KeyData"/> to a node's components and reads it there. On a template, it lists the keys to write.</summary>
public class KeyDataComponent : ScriptComponent
{
    const BindingFlags INSTANCE = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public KeyData Data = new();

    /// <summary>Creates an instance of the data's template, with the data's name and values; null when there is no such template.</summary>
    public static SceneNode? Instantiate(KeyData data)
    {
        if (data.TemplateName.IsNullOrEmpty())
        {
            EngineConsole.Error("KeyDataComponent.Instantiate(): No TemplateName");
            return null;
        }
        if (ResourcesEx.Instantiate<SceneNode>(data.TemplateName) is not { } node)
        {
            EngineConsole.Error("KeyDataComponent.Instantiate(): No such Template: " + data.TemplateName);
            return null;
        }
        if (!data.IsntanceName.IsNullOrEmpty()) node.Name = data.IsntanceName;
        Apply(node, data, removeKeyDataComponent: false);
        return node;
    }

    /// <summary>Writes the data to a node. If one key fails, the others are still written.</summary>
    public static void Apply(SceneNode node, KeyData data, bool removeKeyDataComponent)
    {
        var own = node.GetComponent<KeyDataComponent>();
        if (removeKeyDataComponent) Destroy(own);
        foreach (var wanted in (own?.Data ?? data).KeyValues)
            if (data.FindKeyValue(wanted.Key) is { } record)
                Guard.Run(() => Apply(node, record));
    }

    public static void Apply(SceneNode node, KeyData.KeyValue kv)
    {
        if (kv.IsTag || Resolve(node, kv.Key, nameof(Apply)) is not var (component, member, type)) return;
        if (ConvertEx.ToType(type, kv.Value ?? "") is { } value) Reflection.Set(component, member, value);
    }

    /// <summary>The type of a field or, if there is none, of a property, whether public or not; null without either.</summary>
    public static Type? GetMemberType(object target, string name)
    {
        var owner = target.GetType();
        var type = owner.GetField(name, INSTANCE)?.FieldType ?? owner.GetProperty(name, INSTANCE)?.PropertyType;
        if (type == null) EngineConsole.Info($"KeyDataComponent.GetMemberType(): No such Field/Property: {owner.Name} / {name}");
        return type;
    }

    /// <summary>Reads the node's name and its present values into <see cref="Data"/>.</summary>
    public void UpdateData()
    {
        Data.IsntanceName = Name;
        foreach (var record in Data.KeyValues) UpdateKeyValue(record);
    }

    public void UpdateKeyValue(KeyData.KeyValue kv)
    {
        if (kv.IsTag) return;
        kv.Value = "";
        if (Resolve(Node, kv.Key, nameof(UpdateKeyValue)) is not var (component, member, _)) return;
        if (Reflection.Get(component, member) is { } value) kv.Value = ConvertEx.ToString(value);
    }

    static (Component Component, string Member, Type Type)? Resolve(SceneNode root, string key, string operation)
    {
        var slash = key.LastIndexOf('/');
        if ((slash < 0 ? root : root.FindChild(key[..slash])) is not { } node) return Refuse("Invalid Path");
        if (key[(slash + 1)..].Split('.', count: 2) is not [var typeName, var member]) return Refuse("No Component Part");
        if (FindComponent(node, typeName) is not { } component) return Refuse("No such Component");
        return GetMemberType(component, member) is { } type ? (component, member, type) : null;

        (Component, string, Type)? Refuse(string reason)
        {
            EngineConsole.Info($"KeyDataComponent.{operation}(): {reason}: {key}");
            return null;
        }
    }

    /// <summary>Finds a component by the name of its class or a base class: "Transform" also finds a rectangle.</summary>
    static Component? FindComponent(SceneNode node, string typeName)
    {
        var components = new List<Component>();
        node.GetComponents(components);
        return components.Find(component =>
            component.GetType().GetHierarchyTypes(toDerivedClassOrder: false, excludeObject: true).Any(type => type.Name == typeName));
    }
}
