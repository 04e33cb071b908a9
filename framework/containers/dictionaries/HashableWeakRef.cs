namespace Quorin;

/// <summary>A weak reference that can be a dictionary key: it keeps the hash code of its object even after the object is gone.</summary>
public sealed class HashableWeakRef<T> : IEquatable<HashableWeakRef<T>>, IDisposable where T : class
{
    readonly WeakReference<T> reference;
    readonly int hashCode;

    public HashableWeakRef(T target)
    {
        if (target == null)
            throw new InvalidOperationException("Can't create HashableWeakRef out of a null reference!");
        reference = new(target);
        hashCode = target.GetHashCode();
    }

    /// <summary>The object, or null once it has been garbage-collected.</summary>
    public T? Target => reference.TryGetTarget(out var target) ? target : null;

    public bool IsAlive => Target is { } target && !target.Equals(null);

    /// <summary>True when both targets are equal. A reference whose target is gone equals only itself.</summary>
    public bool Equals(HashableWeakRef<T>? other) =>
        ReferenceEquals(this, other) || (Target is { } target && target.Equals(other?.Target));

    /// <summary>True also when <paramref name="obj"/> is the target itself rather than another reference.</summary>
    public override bool Equals(object? obj) =>
        obj is HashableWeakRef<T> other ? Equals(other) : Target is { } target && target.Equals(obj);

    public override int GetHashCode() => hashCode;

    /// <summary>Disposes the target if it is still alive and disposable.</summary>
    public void Dispose()
    {
        if (IsAlive)
            (Target as IDisposable)?.Dispose();
    }
}
