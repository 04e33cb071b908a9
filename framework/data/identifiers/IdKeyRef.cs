namespace Quorin;

/// <summary>An identifier as an object, so that several places can refer to the same one.</summary>
public record IdKeyRef(IdKey Value)
{
    public static explicit operator long(IdKeyRef key) => key.Value.Value;

    public override string ToString() => Value.ToString();
}
