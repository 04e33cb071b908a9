namespace Quorin;

/// <summary>A pool of objects of one type. Each thread has its own, and gets back only objects that it returned itself.</summary>
public sealed class TlsPool<T>(int capacity = 0) where T : class, new()
{
    readonly ThreadLocal<List<T>> spares = new(() => new(capacity));

    public T Spawn() => SpawnIfCapable() ?? new T();

    /// <summary>Takes an object from the pool; null when the pool is empty.</summary>
    public T? SpawnIfCapable() => spares.Value!.Count > 0 ? spares.Value.RemoveLast() : null;

    public void Despawn(T obj)
    {
        TlsPool.DebugCheckDuplication(spares.Value!, obj);
        spares.Value!.Add(obj);
    }

    public void Clear() => spares.Value!.Clear();
}
