namespace Quorin;

/// <summary>Reuses objects, in a list for each exact class. Nothing is reset: clean an object before its return. For one thread.</summary>
public class Pool
{
    public const int DEFAULT_CAPACITY = 8;

    readonly Dictionary<Type, List<object>> poolMap = [];

    public T Spawn<T>() where T : class, new() => SpawnIfCapable<T>() ?? new T();

    public object Spawn(Type type)
    {
        var free = ListOf(type);
        return free.Count > 0 ? free.RemoveLast() : Activator.CreateInstance(type)!;
    }

    /// <summary>Takes an object from the pool; null when there is none.</summary>
    public T? SpawnIfCapable<T>() where T : class
    {
        var free = ListOf(typeof(T));
        return free.Count > 0 ? (T)free.RemoveLast() : null;
    }

    public void Despawn(object obj)
    {
        var free = ListOf(obj.GetType());
        DebugCheckDuplication(free, obj);
        free.Add(obj);
    }

    public int GetInstanceCount() => poolMap.Values.Sum(free => free.Count);

    public int GetInstanceCount<T>() => poolMap.TryGetValue(typeof(T), out var free) ? free.Count : 0;

    public void Clear() => poolMap.Clear();

    public void Clear<T>()
    {
        if (poolMap.TryGetValue(typeof(T), out var free)) free.Clear();
    }

    /// <summary>Throws when an object is returned twice: two owners would get it, and fail far from the cause.</summary>
    [System.Diagnostics.Conditional("DEBUG")]
    internal static void DebugCheckDuplication<T>(List<T> free, T obj) where T : class
    {
        foreach (var other in free)
            if (ReferenceEquals(other, obj))
                throw new InvalidOperationException("Same object despawned again: " + obj.GetType().Name);
    }

    List<object> ListOf(Type type)
    {
        if (!poolMap.TryGetValue(type, out var free))
            poolMap[type] = free = new List<object>(DEFAULT_CAPACITY);
        return free;
    }
}

/// <summary>Reuses objects of one class. Nothing is reset: clean an object before its return. For one thread.</summary>
public class Pool<T>(int capacity = 0) where T : class, new()
{
    readonly List<T> pool = new(capacity);

    public T Spawn() => pool.Count > 0 ? pool.RemoveLast() : new T();

    public void Despawn(T obj)
    {
        Pool.DebugCheckDuplication(pool, obj);
        pool.Add(obj);
    }

    public void Clear() => pool.Clear();
}
