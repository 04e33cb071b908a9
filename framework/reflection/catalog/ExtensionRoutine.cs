namespace Quorin;

/// <summary>Finds the game's classes that implement an interface of the framework, and creates one object of each.</summary>
public static class ExtensionRoutine
{
    static readonly Dictionary<Type, object?> typeToObject = [];
    static readonly Dictionary<Type, List<object>> typeToObjects = [];

    /// <summary>The object of the first such class, or null. The type must be one of those that the main catalog looks for.</summary>
    public static T? Get<T>() where T : class
    {
        if (typeToObject.TryGetValue(typeof(T), out var known)) return known as T;
        if (FindAll<T>().FirstOrDefault() is not { } type) return null;
        var created = GameSystem.AssemblyCatalog.Create<T>(type.FullName!);
        typeToObject[typeof(T)] = created;
        return created;
    }

    public static IEnumerable<T> GetAll<T>() where T : class
    {
        if (typeToObjects.TryGetValue(typeof(T), out var known)) return known.Cast<T>();
        if (!GameSystem.AssemblyCatalog.IsParsed) return [];
        List<object> created = [.. FindAll<T>().Select(type => GameSystem.AssemblyCatalog.Create<T>(type.FullName!)).OfType<T>()];
        typeToObjects[typeof(T)] = created;
        return created.Cast<T>();
    }

    static IEnumerable<Type> FindAll<T>() => GameSystem.AssemblyCatalog is { IsParsed: true } catalog ? catalog.Find<T>() ?? [] : [];
}
