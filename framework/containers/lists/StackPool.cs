namespace Quorin;

/// <summary>Lends out objects that <see cref="Reset"/> takes back all together. They are lent again without being cleared.</summary>
public class StackPool<T>(int capacity = 0) where T : new()
{
    readonly List<T> pool = new(capacity);

    public int UsedCount { get; private set; }

    public int FreeCount => pool.Count - UsedCount;

    public T Spawn()
    {
        if (FreeCount == 0)
            pool.Add(new T());
        return pool[UsedCount++];
    }

    /// <summary>Takes all objects back; they will be lent out again in the same order.</summary>
    public void Reset() => UsedCount = 0;

    public void Clear()
    {
        UsedCount = 0;
        pool.Clear();
    }
}
