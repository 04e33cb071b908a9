using System.Runtime.ExceptionServices;
using System.Text;

namespace Engine;

/// <summary>Replaces files in one step, so that a crash leaves the old one or the new one, never half of either.</summary>
public static class SafeFile
{
    /// <summary>The ending of a file that is being written.</summary>
    const string Half = ".half";

    /// <summary>
    /// The ending of a complete new version that has yet to replace the old file.
    /// While there is one, later writes go through it, so it is always the newest.
    /// </summary>
    const string Waiting = ".new";

    /// <summary>The files that <see cref="WriteTogether"/> has written so far; null while it is not running on this thread.</summary>
    [ThreadStatic] static HashSet<string>? written;

    /// <summary>The calls of <see cref="Write"/> that <see cref="Prepare"/> has collected so far; null while it is not running on this thread.</summary>
    [ThreadStatic] static List<Action>? prepared;

    /// <param name="isSecret">Whether only the user may read the file.</param>
    public static void Write(string file, ReadOnlySpan<byte> bytes, bool isSecret = false)
    {
        if (prepared != null)
        {
            var copy = bytes.ToArray();
            prepared.Add(() => Write(file, copy, isSecret));
            return;
        }
        WriteQueue.Finish();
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
    /// Calls <paramref name="write"/>, but only collects what it writes. Nothing is in the files until the returned action is called, which
    /// may be done on another thread.
    /// </summary>
    public static Action Prepare(Action write)
    {
        List<Action> writes = prepared = [];
        try
        {
            write();
        }
        finally
        {
            prepared = null;
        }
        return () => writes.ForEach(each => each());
    }

    /// <summary>
    /// Replaces all files that <paramref name="write"/> writes in one step. Their names are in <paramref name="list"/>, a file in the same
    /// folder, until the last one has its place, so that after a crash <see cref="FinishTogether"/> replaces the rest.
    /// </summary>
    public static void WriteTogether(string list, Action write)
    {
        WriteQueue.Finish();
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

    /// <summary>Finishes a <see cref="WriteTogether"/> that a crash has interrupted; must be called before the files are read.</summary>
    public static void FinishTogether(string list)
    {
        WriteQueue.Finish();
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

    /// <summary>Clears the read-only flag of a file; files copied from a disc or a backup may have it.</summary>
    public static void MakeWritable(string file)
    {
        if (new FileInfo(file) is { Exists: true, IsReadOnly: true } found) found.IsReadOnly = false;
    }

    /// <summary>Deletes a file together with a newer version that still waits for its place.</summary>
    public static void Delete(string file)
    {
        WriteQueue.Finish();
        foreach (var version in (string[])[file + Waiting, file])
            if (File.Exists(version))
                File.Delete(version);
    }

    /// <summary>
    /// Renames a file that cannot be read, so that no new content overwrites
    /// it; only the newest such file is kept. False when that failed, too.
    /// </summary>
    public static bool SetAside(string damaged, string reason)
    {
        WriteQueue.Finish();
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

    /// <summary>Puts all new versions in place. One file that another program holds doesn't keep the others waiting.</summary>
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

    /// <summary>
    /// Replaces a file. Windows refuses that for read-only files, and while a virus scanner reads a new file, so it is tried several times.
    /// </summary>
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
