namespace Quorin;

/// <summary>An identifier held by reference.</summary>
public record IdKeyRef(IdKey Value)
{
    public static explicit operator long(IdKeyRef key) => key.Value.Value;

    public override string ToString() => Value.ToString();
}
