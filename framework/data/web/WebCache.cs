namespace Quorin;

/// <summary>Work on copies of what lies on the web. They can be fetched again, so a disk that refuses is a line in the log and a "no".</summary>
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

    /// <summary>True also when there is no such file.</summary>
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
