namespace Quorin;

/// <summary>Stands for "no value" where null already means something else.</summary>
public static class NullObject
{
    public static readonly object VALUE = new();
}
