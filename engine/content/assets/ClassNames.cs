/*
 * Maps short class names to types for the readers of XML files. Open only sets which assemblies to
 * search; the first lookup or All then fills the shared table by reflection. Each typed lookup
 * filters the one entry of a name by base class, so a component and a data asset of the same name
 * cannot both be found.
 */
using System.Reflection;

namespace Engine;

/// <summary>Finds the classes of components, data assets and state behaviours by the short names that files use.</summary>
internal static class ClassNames
{
    static readonly Dictionary<string, Type> types = [];
    static Assembly[] assemblies = [];

    public static Type? Component(string name) => Find(name) is { } type && typeof(Component).IsAssignableFrom(type) ? type : null;
    public static Type? DataAsset(string name) => Find(name) is { } type && typeof(DataAsset).IsAssignableFrom(type) ? type : null;

    public static Type? StateBehaviour(string name) => Find(name) is { } type && typeof(StateBehaviour).IsAssignableFrom(type) ? type : null;

    public static void Open(IEnumerable<Assembly> searched)
    {
        // The engine's own assembly comes first, so its classes win over others of the same name.
        assemblies = [typeof(ClassNames).Assembly, .. searched.Where(assembly => assembly != typeof(ClassNames).Assembly).Distinct()];
        types.Clear();
    }

    /// <summary>All of these classes.</summary>
    public static Type[] All()
    {
        Fill();
        return [.. types.Values];
    }

    static Type? Find(string name)
    {
        Fill();
        return types.GetValueOrDefault(name);
    }

    /// <summary>
    /// Scans only while the table is empty, which is why Open clears it. Namespaces are ignored,
    /// and TryAdd keeps the first type of a name.
    /// </summary>
    static void Fill()
    {
        if (types.Count == 0)
            foreach (var assembly in assemblies.Length > 0 ? assemblies : [typeof(ClassNames).Assembly])
                foreach (var type in assembly.GetTypes())
                    if (!type.IsAbstract && !type.IsGenericTypeDefinition && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(DataAsset)) || type.IsSubclassOf(typeof(StateBehaviour))))
                        types.TryAdd(type.Name, type);
    }
}
