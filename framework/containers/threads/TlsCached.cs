namespace Quorin;

/// <summary>
/// Remembers what a <see cref="TlsSlot{T}"/> gave. The memory is one for all threads, so the object that holds it must
/// belong to one thread at a time.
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

    /// <summary>Forgets the object; the slot keeps it.</summary>
    public void Flush() => Cached = null;
}
