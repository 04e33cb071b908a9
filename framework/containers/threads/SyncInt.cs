/*
 * Wraps an integer in atomic operations, so that concurrent changes through Increase, Decrese and
 * Add are not lost.
 */
namespace Quorin;

/// <summary>A counter that any thread may read and change.</summary>
public sealed class SyncInt(int value = 0)
{
    int rawValue = value;

    public static implicit operator int(SyncInt value) => value.Get();

    public int Get() => Volatile.Read(ref rawValue);

    public void Set(int value) => Interlocked.Exchange(ref rawValue, value);

    /// <summary>
    /// Returns the new value, so each caller gets its own result; Get followed by Set could
    /// overwrite another thread's change.
    /// </summary>
    public int Increase() => Interlocked.Increment(ref rawValue);

    public int Decrese() => Interlocked.Decrement(ref rawValue);

    public int Add(int value) => Interlocked.Add(ref rawValue, value);
}
