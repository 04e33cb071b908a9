/*
 * Wraps a ThreadLocal that has no factory, so a thread gets null until it has called Set or
 * GetOrNew itself.
 */
namespace Quorin;

/// <summary>Holds one object for each thread.</summary>
public sealed class TlsSlot<T> where T : class, new()
{
    readonly ThreadLocal<T?> slot = new();

    public static implicit operator T?(TlsSlot<T> slot) => slot.Get();

    public T? Get() => slot.Value;

    public void Set(T? value) => slot.Value = value;

    public T GetOrNew() => slot.Value ??= new T();
}
