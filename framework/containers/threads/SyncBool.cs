namespace Quorin;

/// <summary>A flag that any thread may read and set.</summary>
public sealed class SyncBool(bool value = false)
{
    volatile bool rawValue = value;

    public static implicit operator bool(SyncBool value) => value.Get();

    public bool Get() => rawValue;

    public void Set(bool value) => rawValue = value;
}
