namespace Quorin;

public static class MutexEx
{
    /// <summary>Opens a lock that several processes share; null when nobody has created it or access is denied.</summary>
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
