namespace Quorin;

/// <summary>Refers to an object without keeping it alive, and remembers its hash code beyond its end.</summary>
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

    /// <summary>The object, or null once it is gone.</summary>
    public T? Target => reference.TryGetTarget(out var target) ? target : null;

    public bool IsAlive => Target is { } target && !target.Equals(null);

    /// <summary>Equal targets make equal references; one whose target is gone equals only itself.</summary>
    public bool Equals(HashableWeakRef<T>? other) =>
        ReferenceEquals(this, other) || (Target is { } target && target.Equals(other?.Target));

    /// <summary>Also equals the plain object that it refers to.</summary>
    public override bool Equals(object? obj) =>
        obj is HashableWeakRef<T> other ? Equals(other) : Target is { } target && target.Equals(obj);

    public override int GetHashCode() => hashCode;

    /// <summary>Disposes the target, if it is alive and can be disposed.</summary>
    public void Dispose()
    {
        if (IsAlive)
            (Target as IDisposable)?.Dispose();
    }
}
