/*
 * Goes through Interlocked for each read and change of the number, so each call is atomic by
 * itself, but a Get followed by a Set is two steps.
 */
namespace Quorin;

/// <summary>A counter that any thread may read and change.</summary>
public sealed class SyncLong(long value = 0)
{
    long rawValue = value;

    public static implicit operator long(SyncLong value) => value.Get();

    public long Get() => Interlocked.Read(ref rawValue);

    public void Set(long value) => Interlocked.Exchange(ref rawValue, value);

    public long Increase() => Interlocked.Increment(ref rawValue);

    public long Decrese() => Interlocked.Decrement(ref rawValue);

    public long Add(int value) => Interlocked.Add(ref rawValue, value);
}
