using System.Globalization;

namespace Quorin;

/// <summary>A 64-bit identifier; 0 is none.</summary>
public readonly record struct IdKey(long Value)
{
    public static readonly IdKey Invalid;

    public static explicit operator long(IdKey key) => key.Value;
    public static bool operator <(IdKey a, IdKey b) => a.Value < b.Value;
    public static bool operator >(IdKey a, IdKey b) => a.Value > b.Value;
    public static bool operator <=(IdKey a, IdKey b) => a.Value <= b.Value;
    public static bool operator >=(IdKey a, IdKey b) => a.Value >= b.Value;

    /// <summary><see cref="Invalid"/> for anything but a number.</summary>
    public static IdKey From(string? text) => new(StringConv.ToLong(text, 0));

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
