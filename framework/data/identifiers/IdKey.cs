using System.Globalization;

namespace Quorin;

/// <summary>A 64-bit identifier; 0 means none.</summary>
public readonly record struct IdKey(long Value)
{
    public static readonly IdKey Invalid;

    public static explicit operator long(IdKey key) => key.Value;
    public static bool operator <(IdKey a, IdKey b) => a.Value < b.Value;
    public static bool operator >(IdKey a, IdKey b) => a.Value > b.Value;
    public static bool operator <=(IdKey a, IdKey b) => a.Value <= b.Value;
    public static bool operator >=(IdKey a, IdKey b) => a.Value >= b.Value;

    /// <summary>Reads an identifier; <see cref="Invalid"/> when the text is no number.</summary>
    public static IdKey From(string? text) => new(StringConv.ToLong(text, 0));

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
