namespace Engine;

/// <summary>Replaces files in one step, so that a crash leaves the old one or the new one, never half of either.</summary>
public static class SafeFile
{
    /// <param name="isSecret">Only the user may read it.</param>
    public static void Write(string file, ReadOnlySpan<byte> bytes, bool isSecret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var beside = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (isSecret && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var stream = new FileStream(beside, options))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(beside, file, overwrite: true);
        }
        catch when (File.Exists(beside))
        {
            File.Delete(beside);
            throw;
        }
    }

    /// <summary>Keeps a file that cannot be read under another name, the newest one only, so that no new content overwrites it. False when that failed, too.</summary>
    public static bool SetAside(string damaged, string reason)
    {
        var aside = damaged + ".damaged";
        try
        {
            // An empty file must not replace one from which something may still be rescued.
            if (File.Exists(aside) && new FileInfo(damaged).Length == 0) aside = damaged + ".empty";
            File.Move(damaged, aside, overwrite: true);
            EngineConsole.Error($"{damaged} could not be read and is kept as {aside}: {reason}");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error($"{damaged} could neither be read nor set aside: {reason} {e.Message}");
            return false;
        }
    }
}
