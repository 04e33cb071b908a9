using System.Reflection;

namespace Quorin;

/// <summary>
/// Marks a field with an entity that belongs to its owner. It is created when the owner is injected, and cleaned up with the owner. The
/// owner has to set it up itself.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public class PartAttribute(object? filter = null) : Attribute
{
    public object? Filter => filter;
    public bool HasOverrideFilter { get; } = Quorin.Filter.Override.Equals(filter);

    /// <summary>Whether the entity is created automatically. If not, the owner has to do that.</summary>
    public bool AutoConstruct { get; set; } = true;
}

/// <summary>Creates and cleans up the entities in fields that are marked with <see cref="PartAttribute"/>.</summary>
public class PartCatalog
{
    readonly Dictionary<Type, List<Part>> classInfoes = [];
    Cord? curCord;

    /// <param name="cord">The cord to which this belongs; null for the main loop.</param>
    public void Initialize(Cord? cord) => curCord = cord;

    public void Cleanup()
    {
        classInfoes.Clear();
        curCord = null;
    }

    /// <summary>Injects an object and registers its handlers, in the loop to which this belongs.</summary>
    public void RegisterObjectToCord(object obj, object? overrideFilter = null)
    {
        if (curCord == null) GameSystem.RegisterObject(obj, overrideFilter);
        else curCord.RegisterObject(obj, overrideFilter);
    }

    public void UnregisterObjectToCord(object obj, object? overrideFilter = null)
    {
        if (curCord == null) GameSystem.UnregisterObject(obj, overrideFilter);
        else curCord.UnregisterObject(obj, overrideFilter);
    }

    public void Inject(object obj)
    {
        foreach (var part in GetParts(obj.GetType()))
            if (part.Attribute.AutoConstruct && part.Field.GetValue(obj) == null)
                Construct(obj, part.Field);
    }

    public void Uninject(object obj)
    {
        if (!classInfoes.TryGetValue(obj.GetType(), out var parts))
        {
            EngineConsole.Error("PartCatalog.Uninject(): Never used before: " + obj.GetType().FullName);
            return;
        }
        foreach (var part in parts)
        {
            if (part.Field.GetValue(obj) is not EntityBase entity) continue;
            entity.Cleanup();
            if (part.IsOneShot) part.Field.SetValue(obj, null);
        }
    }

    static void Construct(object obj, FieldInfo field)
    {
        var type = field.FieldType;
        if (!type.IsAbstract && type.HasDefaultConstructor()) field.SetValue(obj, type.InvokeDefaultConstructor());
        else EngineConsole.Error("PartCatalog.GetOrConstruct(): Can't construct automatically. No default constructor: " + type.FullName);
    }

    /// <summary>Finds the parts of a class and its bases, those of the class itself first.</summary>
    List<Part> GetParts(Type type)
    {
        if (classInfoes.TryGetValue(type, out var parts)) return parts;
        parts = [];
        foreach (var level in type.GetHierarchyTypes(toDerivedClassOrder: false, excludeObject: true))
            foreach (var field in level.GetDeclaredMembers(isStaticToo: false).OfType<FieldInfo>())
            {
                if (field.GetAttribute<PartAttribute>(false) is not { } attribute) continue;
                if (field.FieldType.IsSubclassOf(typeof(EntityBase))) parts.Add(new Part(field, attribute, IsOneShot(field.FieldType)));
                else EngineConsole.Error("PartCatalog.CreateClassInfo(): [Part] field should be entity: " + field.DumpString());
            }
        return classInfoes[type] = parts;
    }

    /// <summary>Whether the entity can be used only once, so that each life of the owner needs a new one.</summary>
    static bool IsOneShot(Type type) => Array.Exists(type.GetMethods(), method => method.Name == "Initialize");

    sealed record Part(FieldInfo Field, PartAttribute Attribute, bool IsOneShot);
}
