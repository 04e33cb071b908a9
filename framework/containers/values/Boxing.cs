namespace Quorin;

/// <summary>A reusable box that holds one value on the heap.</summary>
public sealed class Boxing<T>(T value)
{
    public T Value = value;

    public Boxing() : this(default!) { }

    public static implicit operator T(Boxing<T> boxing) => boxing.Value;

    public void Set(T value) => Value = value;
}
