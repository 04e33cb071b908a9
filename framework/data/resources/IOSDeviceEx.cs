namespace Quorin;

/// <summary>Keeps files out of a phone's own backup. A desktop has no such thing, so both do nothing.</summary>
public static class IOSDeviceEx
{
    public static void SetNoBackupFlag(string path) { }

    public static void ResetNoBackupFlag(string path) { }
}
