namespace Quorin;

/// <summary>Keeps poolable entities between their lives, sorted by class. They return here when they are cleaned up.</summary>
public class EntityPool
{
    protected static readonly Pool Pool = new();

    protected EntityPool() { }

    /// <summary>How many entities of all classes are in the pool now, not counting those in use.</summary>
    public static int GetInstanceCount() => Pool.GetInstanceCount();

    public static void Clear() => Pool.Clear();

    public static void Despawn<T>(T? entity) where T : EntityBase => entity?.Cleanup();

    public static void Despawn<T>(ref T? entity) where T : EntityBase
    {
        entity?.Cleanup();
        entity = null;
    }

    /// <summary>Puts an entity into the pool without cleaning it up: the caller must have done that.</summary>
    public static void PoolableDespawn(EntityBase entity)
    {
        Pool.Despawn(entity);
        entity.PoolState = EntityBase.EntityPoolState.InPool;
    }
}

/// <summary>
/// Takes entities of one class from the pool and sets them up. The arguments must have exactly the types that the class names in its
/// <see cref="PoolableEntity"/> base: write the types out where the compiler would infer a derived one.
/// </summary>
public class EntityPool<TEntity> : EntityPool where TEntity : EntityBase, new()
{
    EntityPool() { }

    /// <summary>Takes an entity from the pool and sets it up; null when it refuses.</summary>
    public static TEntity? SpawnSetup() => ReSetup(PoolableSpawn());
    public static TEntity? SpawnSetup<T1>(T1 arg1) => ReSetup(PoolableSpawn(), arg1);
    public static TEntity? SpawnSetup<T1, T2>(T1 arg1, T2 arg2) => ReSetup(PoolableSpawn(), arg1, arg2);
    public static TEntity? SpawnSetup<T1, T2, T3>(T1 arg1, T2 arg2, T3 arg3) => ReSetup(PoolableSpawn(), arg1, arg2, arg3);
    public static TEntity? SpawnSetup<T1, T2, T3, T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4) => ReSetup(PoolableSpawn(), arg1, arg2, arg3, arg4);

    /// <summary>Sets up an entity again that is in use; if it refuses, it returns to the pool and the result is null.</summary>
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

    /// <summary>Creates an entity that will never go to the pool, and sets it up; null when it refuses.</summary>
    public static TEntity? NewSetup() => PoolableNew() is var entity && As<IPoolableEntity>(entity)?.Setup() == false ? null : entity;

    public static TEntity? NewSetup<T1>(T1 arg1) =>
        PoolableNew() is var entity && As<IPoolableEntity<T1>>(entity)?.Setup(arg1) == false ? null : entity;

    public static TEntity? NewSetup<T1, T2>(T1 arg1, T2 arg2) =>
        PoolableNew() is var entity && As<IPoolableEntity<T1, T2>>(entity)?.Setup(arg1, arg2) == false ? null : entity;

    public static TEntity? NewSetup<T1, T2, T3>(T1 arg1, T2 arg2, T3 arg3) =>
        PoolableNew() is var entity && As<IPoolableEntity<T1, T2, T3>>(entity)?.Setup(arg1, arg2, arg3) == false ? null : entity;

    public static TEntity? NewSetup<T1, T2, T3, T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        PoolableNew() is var entity && As<IPoolableEntity<T1, T2, T3, T4>>(entity)?.Setup(arg1, arg2, arg3, arg4) == false ? null : entity;

    /// <summary>Creates an entity without setting it up.</summary>
    public static TEntity PoolableNew() => new();

    public static TEntity PoolableSpawn()
    {
        var entity = Pool.SpawnIfCapable<TEntity>() ?? PoolableNew();
        entity.PoolState = EntityBase.EntityPoolState.OutOfPool;
        return entity;
    }

    /// <summary>Cleans up an entity without returning it to the pool.</summary>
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
