namespace Quorin;

/// <summary>Where poolable entities wait between their lives, each class for itself. They return by their own clean-up.</summary>
public class EntityPool
{
    protected static readonly Pool Pool = new();

    protected EntityPool() { }

    /// <summary>Of all classes, without those that are handed out.</summary>
    public static int GetInstanceCount() => Pool.GetInstanceCount();

    public static void Clear() => Pool.Clear();

    public static void Despawn<T>(T? entity) where T : EntityBase => entity?.Cleanup();

    public static void Despawn<T>(ref T? entity) where T : EntityBase
    {
        entity?.Cleanup();
        entity = null;
    }

    /// <summary>Only files the entity; whoever calls has cleaned it up.</summary>
    public static void PoolableDespawn(EntityBase entity)
    {
        Pool.Despawn(entity);
        entity.PoolState = EntityBase.EntityPoolState.InPool;
    }
}

/// <summary>
/// Hands out entities of a class, set up and alive. The arguments must have exactly the types that the class names in its
/// <see cref="PoolableEntity"/> base; write them out where the compiler would see a derived type.
/// </summary>
public class EntityPool<TEntity> : EntityPool where TEntity : EntityBase, new()
{
    EntityPool() { }

    /// <summary>None when the entity refuses its set-up.</summary>
    public static TEntity? SpawnSetup() => ReSetup(PoolableSpawn());
    public static TEntity? SpawnSetup<T1>(T1 arg1) => ReSetup(PoolableSpawn(), arg1);
    public static TEntity? SpawnSetup<T1, T2>(T1 arg1, T2 arg2) => ReSetup(PoolableSpawn(), arg1, arg2);
    public static TEntity? SpawnSetup<T1, T2, T3>(T1 arg1, T2 arg2, T3 arg3) => ReSetup(PoolableSpawn(), arg1, arg2, arg3);
    public static TEntity? SpawnSetup<T1, T2, T3, T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4) => ReSetup(PoolableSpawn(), arg1, arg2, arg3, arg4);

    /// <summary>A new life for an entity that is handed out; refused, it goes back to the pool.</summary>
    public static TEntity? ReSetup(TEntity entity) =>
        As<IPoolableEntity>(entity) is { } target ? KeepOrDespawn(entity, target.Setup()) : entity;

    public static TEntity? ReSetup<T1>(TEntity entity, T1 arg1) =>
        As<IPoolableEntity<T1>>(entity) is { } target ? KeepOrDespawn(entity, target.Setup(arg1)) : entity;

    public static TEntity? ReSetup<T1, T2>(TEntity entity, T1 arg1, T2 arg2) =>
        As<IPoolableEntity<T1, T2>>(entity) is { } target ? KeepOrDespawn(entity, target.Setup(arg1, arg2)) : entity;

    public static TEntity? ReSetup<T1, T2, T3>(TEntity entity, T1 arg1, T2 arg2, T3 arg3) =>
        As<IPoolableEntity<T1, T2, T3>>(entity) is { } target ? KeepOrDespawn(entity, target.Setup(arg1, arg2, arg3)) : entity;

    public static TEntity? ReSetup<T1, T2, T3, T4>(TEntity entity, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        As<IPoolableEntity<T1, T2, T3, T4>>(entity) is { } target ? KeepOrDespawn(entity, target.Setup(arg1, arg2, arg3, arg4)) : entity;

    /// <summary>A live entity that never goes to the pool.</summary>
    public static TEntity? NewSetup() => PoolableNew() is var entity && As<IPoolableEntity>(entity)?.Setup() == false ? null : entity;

    public static TEntity? NewSetup<T1>(T1 arg1) =>
        PoolableNew() is var entity && As<IPoolableEntity<T1>>(entity)?.Setup(arg1) == false ? null : entity;

    public static TEntity? NewSetup<T1, T2>(T1 arg1, T2 arg2) =>
        PoolableNew() is var entity && As<IPoolableEntity<T1, T2>>(entity)?.Setup(arg1, arg2) == false ? null : entity;

    public static TEntity? NewSetup<T1, T2, T3>(T1 arg1, T2 arg2, T3 arg3) =>
        PoolableNew() is var entity && As<IPoolableEntity<T1, T2, T3>>(entity)?.Setup(arg1, arg2, arg3) == false ? null : entity;

    public static TEntity? NewSetup<T1, T2, T3, T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        PoolableNew() is var entity && As<IPoolableEntity<T1, T2, T3, T4>>(entity)?.Setup(arg1, arg2, arg3, arg4) == false ? null : entity;

    /// <summary>Not set up yet.</summary>
    public static TEntity PoolableNew() => new();

    public static TEntity PoolableSpawn()
    {
        var entity = Pool.SpawnIfCapable<TEntity>() ?? PoolableNew();
        entity.PoolState = EntityBase.EntityPoolState.OutOfPool;
        return entity;
    }

    /// <summary>Ends an entity's life while it stays handed out.</summary>
    public static void DoCleanup(TEntity entity)
    {
        var poolState = entity.PoolState;
        entity.PoolState = EntityBase.EntityPoolState.NotUsed;
        entity.Cleanup();
        entity.PoolState = poolState;
    }

    public static new int GetInstanceCount() => Pool.GetInstanceCount<TEntity>();
    public static new void Clear() => Pool.Clear<TEntity>();

    static TEntity? KeepOrDespawn(TEntity entity, bool isSetUp)
    {
        if (isSetUp) return entity;
        PoolableDespawn(entity);
        return null;
    }

    static TSetup? As<TSetup>(TEntity entity) where TSetup : class
    {
        if (entity is TSetup target) return target;
        EngineConsole.Error($"EntityPool.SpawnSetup(): {typeof(TEntity).Name} is not {typeof(TSetup).GetCodableName()}.");
        return null;
    }
}
