namespace Quorin;

/// <summary>A 64-bit identifier; 0 is none.</summary>
public readonly record struct IdKey(long Value)
{
    public static readonly IdKey Invalid;
}
