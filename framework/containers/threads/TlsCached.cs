namespace Quorin;

/// <summary>
/// Caches the object that a <see cref="TlsSlot{T}"/> holds for the current thread. Use it from one thread at a time: the cache is not per
/// thread.
/// </summary>
public sealed class TlsCached<T>(TlsSlot<T> slot) where T : class, new()
{
    public T? Cached;

    public static implicit operator T?(TlsCached<T> cached) => cached.Get();

    public T? Get() => Cached ??= slot.Get();

    public void Set(T? value)
    {
        Cached = value;
        slot.Set(value);
    }

    public T GetOrNew() => Cached ??= slot.GetOrNew();

    /// <summary>Clears the cache; the slot keeps the object.</summary>
    public void Flush() => Cached = null;
}
