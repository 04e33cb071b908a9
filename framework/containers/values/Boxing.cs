namespace Quorin;

/// <summary>Holds one value on the heap, to be used again for the next one.</summary>
public sealed class Boxing<T>(T value)
{
    public T Value = value;

    public Boxing() : this(default!) { }

    public static implicit operator T(Boxing<T> boxing) => boxing.Value;

    public void Set(T value) => Value = value;
}
