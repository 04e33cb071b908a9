namespace Quorin;

/// <summary>A pool of resettable entities. Cleaning one up does not return it: call <see cref="Despawn{T}(T)"/> for that.</summary>
public class ResettableEntityPool
{
    protected static readonly Pool Pool = new();

    protected ResettableEntityPool() { }

    public static int GetInstanceCount() => Pool.GetInstanceCount();

    public static void Clear() => Pool.Clear();

    public static void Despawn<T>(T? entity) where T : EntityBase
    {
        if (entity == null) return;
        entity.Cleanup();
        Pool.Despawn(entity);
    }

    public static void Despawn<T>(ref T? entity) where T : EntityBase
    {
        Despawn(entity);
        entity = null;
    }
}

/// <summary>Takes entities of one class from the pool and sets them up. Those that refuse are returned too, but not initialized.</summary>
public class ResettableEntityPool<TEntity> : ResettableEntityPool where TEntity : EntityBase, new()
{
    ResettableEntityPool() { }

    public static TEntity? SpawnSetup() => Spawn<IResettableEntity>(0, out var entity)?.Setup() == null ? null : entity;
    public static TEntity? SpawnSetup<T1>(T1 arg1) => Spawn<IResettableEntity<T1>>(1, out var entity)?.Setup(arg1) == null ? null : entity;

    public static TEntity? SpawnSetup<T1, T2>(T1 arg1, T2 arg2) =>
        Spawn<IResettableEntity<T1, T2>>(2, out var entity)?.Setup(arg1, arg2) == null ? null : entity;

    public static TEntity? SpawnSetup<T1, T2, T3>(T1 arg1, T2 arg2, T3 arg3) =>
        Spawn<IResettableEntity<T1, T2, T3>>(3, out var entity)?.Setup(arg1, arg2, arg3) == null ? null : entity;

    public static TEntity? SpawnSetup<T1, T2, T3, T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Spawn<IResettableEntity<T1, T2, T3, T4>>(4, out var entity)?.Setup(arg1, arg2, arg3, arg4) == null ? null : entity;

    public static new int GetInstanceCount() => Pool.GetInstanceCount<TEntity>();
    public static new void Clear() => Pool.Clear<TEntity>();

    static TSetup? Spawn<TSetup>(int argCount, out TEntity entity) where TSetup : class
    {
        entity = Pool.Spawn<TEntity>();
        if (entity is TSetup target) return target;
        EngineConsole.Error($"EntityPool.Spawn(): Can't spawn with {argCount} argument: {typeof(TEntity).FullName}");
        return null;
    }
}
