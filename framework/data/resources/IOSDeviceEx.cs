namespace Quorin;

/// <summary>Keeps files out of a phone's own backup. A desktop has none, so these methods do nothing.</summary>
public static class IOSDeviceEx
{
    public static void SetNoBackupFlag(string path) { }

    public static void ResetNoBackupFlag(string path) { }
}
