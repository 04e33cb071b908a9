namespace Quorin;

/// <summary>File operations on downloaded copies. They never throw when the disk refuses, as a copy can be downloaded again.</summary>
static class WebCache
{
    public static byte[]? TryRead(string file)
    {
        byte[]? bytes = null;
        Try(() => bytes = File.ReadAllBytes(file));
        return bytes;
    }

    public static bool TryWrite(string file, byte[] bytes) => Try(() =>
    {
        SafeFile.Write(file, bytes);
        IOSDeviceEx.SetNoBackupFlag(file);
    });

    /// <summary>Deletes a file; true also when it does not exist.</summary>
    public static bool TryDelete(string file) => !File.Exists(file) || Try(() => File.Delete(file));

    public static bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Warning("A downloaded file is out of reach: " + problem.Message);
            return false;
        }
    }
}
