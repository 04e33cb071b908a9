using System.Text;

namespace Engine;

/// <summary>Replaces files in one step, so that a crash leaves the old one or the new one, never half of either.</summary>
public static class SafeFile
{
    const string Beside = ".new";

    /// <summary>What <see cref="WriteTogether"/> has written beside the old files so far.</summary>
    [ThreadStatic] static HashSet<string>? written;

    /// <param name="isSecret">Only the user may read it.</param>
    public static void Write(string file, ReadOnlySpan<byte> bytes, bool isSecret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var beside = file + Beside;
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (isSecret && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var stream = new FileStream(beside, options))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            if (written != null) written.Add(file);
            else File.Move(beside, file, overwrite: true);
        }
        catch when (File.Exists(beside))
        {
            File.Delete(beside);
            throw;
        }
    }

    /// <summary>
    /// Replaces all files that <paramref name="write"/> writes in one step. Their names are in <paramref name="list"/>, a file in the same
    /// folder, while that lasts, so that after a crash <see cref="FinishTogether"/> brings the rest.
    /// </summary>
    public static void WriteTogether(string list, Action write)
    {
        HashSet<string> files = written = [];
        try
        {
            write();
        }
        finally
        {
            written = null;
        }
        if (files.Count == 0) return;
        if (files.Count > 1) Write(list, Encoding.UTF8.GetBytes(string.Join('\n', files.Select(Path.GetFileName))));
        try
        {
            foreach (var file in files) File.Move(file + Beside, file, overwrite: true);
        }
        finally
        {
            File.Delete(list);
        }
    }

    /// <summary>To be called before the files are read.</summary>
    public static void FinishTogether(string list)
    {
        if (!File.Exists(list)) return;
        try
        {
            foreach (var name in File.ReadAllLines(list))
            {
                var file = Path.Combine(Path.GetDirectoryName(list)!, Path.GetFileName(name));
                if (File.Exists(file + Beside)) File.Move(file + Beside, file, overwrite: true);
            }
            File.Delete(list);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error($"What {list} names was not replaced: {e.Message}");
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
