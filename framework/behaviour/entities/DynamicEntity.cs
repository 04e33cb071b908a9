/*
 * Builds entities from class names through the assembly catalog and begins their life with typed
 * arguments. Setup and Initialize go through As, which creates the object and checks that it
 * derives from the base class with these argument types; only then is the set-up called.
 * Exceptions from a set-up are not caught here.
 */
namespace Quorin;

/// <summary>Creates an entity by the name of its class and sets it up. Returns null, with a log line, if there is no such class.</summary>
public static class DynamicEntity
{
    public static EntityBase? Create(string typeName)
    {
        if (GameSystem.AssemblyCatalog.Create<EntityBase>(typeName) is { } entity) return entity;
        EngineConsole.Error("DynamicEntity.Create(): Can't find the entity: " + typeName);
        return null;
    }

    public static T? Create<T>(string typeName) where T : EntityBase
    {
        var entity = Create(typeName);
        // Null passes without another log line because Create has reported it already; only an
        // object of another class is reported below.
        if (entity is T or null) return entity as T;
        EngineConsole.Error($"DynamicEntity.Create(): Can't regard {typeName} to{typeof(T).FullName}");
        return null;
    }

    public static ResettableEntity? Setup(string typeName)
    {
        var entity = As<ResettableEntity>(typeName, "Setup(): Can't setup");
        entity?.Setup();
        return entity;
    }

    public static ResettableEntity<T1>? Setup<T1>(string typeName, T1 arg1)
    {
        var entity = As<ResettableEntity<T1>>(typeName, "Setup(): Can't setup");
        entity?.Setup(arg1);
        return entity;
    }

    public static ResettableEntity<T1, T2>? Setup<T1, T2>(string typeName, T1 arg1, T2 arg2)
    {
        var entity = As<ResettableEntity<T1, T2>>(typeName, "Setup(): Can't setup");
        entity?.Setup(arg1, arg2);
        return entity;
    }

    public static ResettableEntity<T1, T2, T3>? Setup<T1, T2, T3>(string typeName, T1 arg1, T2 arg2, T3 arg3)
    {
        var entity = As<ResettableEntity<T1, T2, T3>>(typeName, "Setup(): Can't setup");
        entity?.Setup(arg1, arg2, arg3);
        return entity;
    }

    public static DisposableEntity? Initialize(string typeName)
    {
        var entity = As<DisposableEntity>(typeName, "Initialize(): Can't initialize");
        // The result is not passed on: an entity that refused is returned too, with IsInitialized
        // false.
        entity?.Initialize();
        return entity;
    }

    /// <summary>
    /// T1 must match exactly: if arg1 is declared as string, T1 is inferred as string, and a class
    /// derived from the variant for object is rejected.
    /// </summary>
    public static DisposableEntity<T1>? Initialize<T1>(string typeName, T1 arg1)
    {
        var entity = As<DisposableEntity<T1>>(typeName, "Initialize(): Can't initialize");
        entity?.Initialize(arg1);
        return entity;
    }

    public static DisposableEntity<T1, T2>? Initialize<T1, T2>(string typeName, T1 arg1, T2 arg2)
    {
        var entity = As<DisposableEntity<T1, T2>>(typeName, "Initialize(): Can't initialize");
        entity?.Initialize(arg1, arg2);
        return entity;
    }

    public static DisposableEntity<T1, T2, T3>? Initialize<T1, T2, T3>(string typeName, T1 arg1, T2 arg2, T3 arg3)
    {
        var entity = As<DisposableEntity<T1, T2, T3>>(typeName, "Initialize(): Can't initialize");
        entity?.Initialize(arg1, arg2, arg3);
        return entity;
    }

    static T? As<T>(string typeName, string problem) where T : EntityBase
    {
        // A missing class falls through as well, so it gets two log lines: one from Create and one
        // below with the expected arguments.
        if (Create(typeName) is T entity) return entity;
        var args = typeof(T).GetGenericArguments();
        // Without type arguments the joined list is empty, and TrimEnd drops the space left after
        // the colon.
        EngineConsole.Error($"DynamicEntity.{problem} with {args.Length} args: {string.Join(" / ", args.Select(arg => arg.FullName))}".TrimEnd());
        return null;
    }
}
