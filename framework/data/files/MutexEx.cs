namespace Quorin;

public static class MutexEx
{
    /// <summary>None when no process holds a lock of that name, or it is not ours to open.</summary>
    public static Mutex? OpenExisting(string name)
    {
        try
        {
            return Mutex.TryOpenExisting(name, out var mutex) ? mutex : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return null;
        }
    }
}
