/*
 * Each class wraps a plain pool and takes one lock per instance around every call, so threads use
 * the lists in turn.
 */
namespace Quorin;

/// <summary>A <see cref="Pool"/> that several threads may use.</summary>
public class SyncPool
{
    readonly Pool pool = new();
    readonly Lock lockObj = new();

    public T Spawn<T>() where T : class, new()
    {
        // When nothing is free, the constructor of T runs inside the lock, so a slow one holds up
        // other threads.
        lock (lockObj) return pool.Spawn<T>();
    }

    public void Despawn(object obj)
    {
        lock (lockObj) pool.Despawn(obj);
    }

    public void Clear()
    {
        lock (lockObj) pool.Clear();
    }
}

/// <summary>A <see cref="Pool{T}"/> that several threads may use.</summary>
public class SyncPool<T>(int capacity = 0) where T : class, new()
{
    readonly Pool<T> pool = new(capacity);
    readonly Lock lockObj = new();

    public T Spawn()
    {
        lock (lockObj) return pool.Spawn();
    }

    public void Despawn(T obj)
    {
        lock (lockObj) pool.Despawn(obj);
    }

    public void Clear()
    {
        lock (lockObj) pool.Clear();
    }
}
