namespace Quorin;

/// <summary>Hands out objects that are used for a while and all come back together. They return as they were left.</summary>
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

    /// <summary>Takes every object back; they are handed out again in the same order.</summary>
    public void Reset() => UsedCount = 0;

    public void Clear()
    {
        UsedCount = 0;
        pool.Clear();
    }
}
