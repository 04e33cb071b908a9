using System.Runtime.ExceptionServices;
using System.Text;

namespace Engine;

/// <summary>Replaces files in one step, so that a crash leaves the old one or the new one, never half of either.</summary>
public static class SafeFile
{
    /// <summary>The ending of a file that is being written.</summary>
    const string Half = ".half";

    /// <summary>The ending of a whole new version that waits for its place, as those written together do. Later writes go through it: it is always the newest.</summary>
    const string Waiting = ".new";

    /// <summary>What <see cref="WriteTogether"/> has written beside the old files so far.</summary>
    [ThreadStatic] static HashSet<string>? written;

    /// <param name="isSecret">Only the user may read it.</param>
    public static void Write(string file, ReadOnlySpan<byte> bytes, bool isSecret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var (half, waiting) = (file + Half, file + Waiting);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (isSecret && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var stream = new FileStream(half, options))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            var waits = written != null || File.Exists(waiting);
            if (waits) Replace(waiting, half);
            if (written != null) written.Add(file);
            else Replace(file, waits ? waiting : half);
        }
        catch when (File.Exists(half))
        {
            File.Delete(half);
            throw;
        }
    }

    /// <summary>
    /// Replaces all files that <paramref name="write"/> writes in one step. Their names are in <paramref name="list"/>, a file in the same
    /// folder, until the last one has its place, so that after a crash <see cref="FinishTogether"/> brings the rest.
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
        // An earlier list is still there when something could not be replaced.
        var names = files.Select(file => Path.GetFileName(file)).Union(File.Exists(list) ? File.ReadAllLines(list) : []).ToArray();
        if (names.Length > 1) Write(list, Encoding.UTF8.GetBytes(string.Join('\n', names)));
        ReplaceAll(list, names);
    }

    /// <summary>To be called before the files are read.</summary>
    public static void FinishTogether(string list)
    {
        if (!File.Exists(list)) return;
        try
        {
            ReplaceAll(list, File.ReadAllLines(list));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error($"What {list} names was not replaced: {e.Message}");
        }
    }

    /// <summary>A data folder that was copied from a disc or a backup may have read-only files.</summary>
    public static void MakeWritable(string file)
    {
        if (new FileInfo(file) is { Exists: true, IsReadOnly: true } found) found.IsReadOnly = false;
    }

    /// <summary>Deletes a file together with a newer version that still waits for its place.</summary>
    public static void Delete(string file)
    {
        foreach (var version in (string[])[file + Waiting, file])
            if (File.Exists(version))
                File.Delete(version);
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

    /// <summary>One file that is held by another program does not keep the others waiting.</summary>
    static void ReplaceAll(string list, string[] names)
    {
        ExceptionDispatchInfo? failure = null;
        foreach (var name in names)
        {
            var file = Path.Combine(Path.GetDirectoryName(list)!, Path.GetFileName(name));
            try
            {
                if (File.Exists(file + Waiting)) Replace(file, file + Waiting);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                failure ??= ExceptionDispatchInfo.Capture(e);
            }
        }
        failure?.Throw();
        File.Delete(list);
    }

    /// <summary>On Windows, a read-only file can't be replaced, nor one that somebody reads; a virus scanner does so for a moment after each write.</summary>
    static void Replace(string old, string next)
    {
        for (var triesLeft = OperatingSystem.IsWindows() ? 5 : 0; ; triesLeft--)
        {
            try
            {
                if (OperatingSystem.IsWindows()) MakeWritable(old);
                File.Move(next, old, overwrite: true);
                return;
            }
            catch (Exception e) when (triesLeft > 0 && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(10);
            }
        }
    }
}
