namespace Quorin;

/// <summary>Spare objects of one type. Each thread has its own and gets back only what it returned itself.</summary>
public sealed class TlsPool<T>(int capacity = 0) where T : class, new()
{
    readonly ThreadLocal<List<T>> spares = new(() => new(capacity));

    public T Spawn() => SpawnIfCapable() ?? new T();

    /// <summary>A spare object, or null when there is none.</summary>
    public T? SpawnIfCapable() => spares.Value!.Count > 0 ? spares.Value.RemoveLast() : null;

    public void Despawn(T obj)
    {
        TlsPool.DebugCheckDuplication(spares.Value!, obj);
        spares.Value!.Add(obj);
    }

    public void Clear() => spares.Value!.Clear();
}
