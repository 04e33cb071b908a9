using System.Runtime.ExceptionServices;
using System.Text;

namespace Engine;

/// <summary>Replaces files in one step, so that a crash leaves the old one or the new one, never half of either.</summary>
public static class SafeFile
{
    /// <summary>The ending of a file that is being written.</summary>
    const string Half = ".half";

    /// <summary>
    /// The endings of a complete new version that has yet to replace the old file. There are two, so that files can be written together while
    /// an earlier list still names one. Such a version counts only while a list names it.
    /// </summary>
    static readonly string[] waiting = [".new", ".newer"];

    /// <summary>What <see cref="WriteTogether"/> is writing; null while it is not running on this thread.</summary>
    [ThreadStatic] static Group? group;

    /// <summary>The calls of <see cref="Write"/> that <see cref="Prepare"/> has collected so far; null while it is not running on this thread.</summary>
    [ThreadStatic] static List<Action>? prepared;

    /// <summary>Called before each step on the disk, for tests that look at what a crash would leave there.</summary>
    internal static Action? Stepping { get; set; }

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
        if (group != null)
        {
            var version = VersionsOf(file).First(each => !group.Earlier.Contains(Path.GetFileName(each)));
            WriteTo(version, file, bytes, isSecret);
            group.Written.Add(Path.GetFileName(version));
            return;
        }
        // A version that waits gets the new content first, or a list that is still there would bring the old one back.
        var versions = VersionsOf(file).Where(File.Exists).ToArray();
        foreach (var version in versions) WriteTo(version, file, bytes, isSecret);
        WriteTo(file, file, bytes, isSecret);
        foreach (var version in versions) Remove(version);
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
        // An earlier list is still there when something could not be replaced, or the list not deleted.
        var current = group = new(ReadList(list));
        try
        {
            write();
        }
        finally
        {
            group = null;
        }
        if (current.Written.Count == 0) return;
        string[] names = [.. current.Written, .. current.Earlier.ExceptBy(current.Written.Select(FileOf), FileOf)];
        // From here on the new versions count, all at once.
        if (names.Length > 1 || current.Earlier.Length > 0) Write(list, Encoding.UTF8.GetBytes(string.Join('\n', names)));
        ReplaceAll(list, names);
    }

    /// <summary>Finishes a <see cref="WriteTogether"/> that a crash has interrupted; must be called before the files are read.</summary>
    public static void FinishTogether(string list)
    {
        WriteQueue.Finish();
        if (!File.Exists(list)) return;
        try
        {
            ReplaceAll(list, ReadList(list));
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

    /// <summary>Deletes a file together with newer versions that still wait for its place.</summary>
    public static void Delete(string file)
    {
        WriteQueue.Finish();
        foreach (var version in VersionsOf(file).Append(file)) Remove(version);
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

    static IEnumerable<string> VersionsOf(string file) => waiting.Select(ending => file + ending);

    /// <summary>Returns the file whose new version has this name.</summary>
    static string FileOf(string version) => Path.ChangeExtension(version, null);

    /// <summary>Returns the names of the versions in a list; none when there is no list.</summary>
    static string[] ReadList(string list) =>
    [
        .. from line in File.Exists(list) ? File.ReadAllLines(list) : []
           let name = Path.GetFileName(line)
           // Earlier releases named the files themselves, which had only one version.
           select waiting.Contains(Path.GetExtension(name)) ? name : name + waiting[0]
    ];

    /// <summary>Writes new content beside a file, and then replaces the target by it: the file itself or one of its versions.</summary>
    static void WriteTo(string target, string file, ReadOnlySpan<byte> bytes, bool isSecret)
    {
        var half = file + Half;
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (isSecret && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var stream = new FileStream(half, options))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            Replace(target, half);
        }
        catch when (File.Exists(half))
        {
            File.Delete(half);
            throw;
        }
    }

    /// <summary>Puts all new versions in place. One file that another program holds doesn't keep the others waiting.</summary>
    static void ReplaceAll(string list, string[] names)
    {
        ExceptionDispatchInfo? failure = null;
        foreach (var name in names)
        {
            var version = Path.Combine(Path.GetDirectoryName(list)!, name);
            var file = FileOf(version);
            try
            {
                if (File.Exists(version)) Replace(file, version);
                foreach (var older in VersionsOf(file)) Remove(older);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                failure ??= ExceptionDispatchInfo.Capture(e);
            }
        }
        failure?.Throw();
        Remove(list);
    }

    /// <summary>
    /// Replaces a file. Windows refuses that for read-only files, and while a virus scanner reads a new file, so it is tried several times.
    /// </summary>
    static void Replace(string old, string next)
    {
        Stepping?.Invoke();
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

    static void Remove(string file)
    {
        if (!File.Exists(file)) return;
        Stepping?.Invoke();
        File.Delete(file);
    }

    /// <param name="Earlier">The names in the list that is still there.</param>
    sealed record Group(string[] Earlier)
    {
        /// <summary>The names of the new versions.</summary>
        public HashSet<string> Written { get; } = [];
    }
}
