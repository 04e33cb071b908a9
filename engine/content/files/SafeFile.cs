using System.Text;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Replaces files in one step, so that a crash leaves the old ones or the new ones, never half of either.</summary>
public static class SafeFile
{
    /// <summary>The ending of a file that is being written.</summary>
    const string Half = ".half";

    /// <summary>
    /// The file with the new content of others in its folder, which are being replaced together. As long as it is there, that content counts,
    /// even if one of the others cannot be replaced.
    /// </summary>
    const string Together = "Saving.json";

    /// <summary>What <see cref="Prepare"/> has collected so far; null while it is not running on this thread.</summary>
    [ThreadStatic] static Dictionary<string, byte[]?>? prepared;

    /// <summary>Called before each step on the disk, for tests that look at what a crash would leave there.</summary>
    internal static Action? Stepping { get; set; }

    /// <param name="isSecret">Whether only the user may read the file.</param>
    public static void Write(string file, ReadOnlySpan<byte> bytes, bool isSecret = false)
    {
        // Whoever prepares files may have to wait for earlier ones, which a slow disk of the tests writes on the same thread.
        if (prepared != null && !WriteQueue.IsWriting)
        {
            prepared[file] = bytes.ToArray();
            return;
        }
        WriteQueue.Finish();
        if (IsTogether(file)) ChangeTogether(new() { [file] = bytes.ToArray() });
        else Replace(file, bytes, isSecret);
    }

    /// <summary>
    /// Calls <paramref name="write"/>, but only collects what it writes in one folder. The returned action replaces these files in one step. It
    /// may be called on another thread.
    /// </summary>
    public static Action Prepare(Action write)
    {
        Dictionary<string, byte[]?> files = prepared = [];
        try
        {
            write();
        }
        finally
        {
            prepared = null;
        }
        return () =>
        {
            if (files.Count > 1) ChangeTogether(files);
            else foreach (var (file, bytes) in files) Write(file, bytes);
        };
    }

    /// <summary>Finishes what a crash, or a file in use, has interrupted in this folder.</summary>
    public static void FinishTogether(string folder)
    {
        WriteQueue.Finish();
        var together = Path.Combine(folder, Together);
        if (File.Exists(together)) ReplaceAll(together, ReadTogether(together));
    }

    /// <summary>Reads a text; null when there is none.</summary>
    public static string? ReadText(string file)
    {
        WriteQueue.Finish();
        if (!ReadTogether(TogetherWith(file)).TryGetValue(Path.GetFileName(file), out var bytes)) return File.Exists(file) ? File.ReadAllText(file) : null;
        return bytes == null ? null : Encoding.UTF8.GetString(bytes);
    }

    /// <summary>Clears the read-only flag of a file; files copied from a disc or a backup may have it.</summary>
    public static void MakeWritable(string file)
    {
        if (new FileInfo(file) is { Exists: true, IsReadOnly: true } found) found.IsReadOnly = false;
    }

    public static void Delete(string file)
    {
        WriteQueue.Finish();
        if (IsTogether(file)) ChangeTogether(new() { [file] = null });
        else Remove(file);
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

    static string TogetherWith(string file) => Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, Together);

    /// <summary>Whether the file is still being replaced together with others.</summary>
    static bool IsTogether(string file) => ReadTogether(TogetherWith(file)).ContainsKey(Path.GetFileName(file));

    static Dictionary<string, byte[]?> ReadTogether(string together)
    {
        if (!File.Exists(together)) return [];
        try
        {
            return JsonConvert.DeserializeObject<Dictionary<string, byte[]?>>(File.ReadAllText(together)) ?? [];
        }
        catch (Exception e) when (e is JsonException or FormatException)
        {
            SetAside(together, e.Message);
            return [];
        }
    }

    /// <param name="files">The new content of each file; null to delete it.</param>
    static void ChangeTogether(Dictionary<string, byte[]?> files)
    {
        var together = TogetherWith(files.Keys.First());
        // An earlier one is still there when something could not be replaced.
        var contents = ReadTogether(together);
        foreach (var (file, bytes) in files) contents[Path.GetFileName(file)] = bytes;
        // From here on the new content counts, all at once.
        Replace(together, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(contents)), isSecret: true);
        ReplaceAll(together, contents);
    }

    static void ReplaceAll(string together, Dictionary<string, byte[]?> contents)
    {
        try
        {
            foreach (var (name, bytes) in contents)
            {
                var file = Path.Combine(Path.GetDirectoryName(together)!, name);
                if (bytes == null) Remove(file);
                else Replace(file, bytes, isSecret: false);
            }
            Remove(together);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Nothing is lost: the new content counts, and the next save tries again.
            EngineConsole.Info($"{together} stays until all its files are replaced: {e.Message}");
        }
    }

    /// <summary>
    /// Writes new content beside a file, and then replaces the file by it. Windows refuses that for read-only files, and while a virus scanner
    /// reads a new file, so it is tried for a second.
    /// </summary>
    static void Replace(string file, ReadOnlySpan<byte> bytes, bool isSecret)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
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
            Move(half, file);
        }
        catch when (File.Exists(half))
        {
            File.Delete(half);
            throw;
        }
    }

    static void Move(string next, string old)
    {
        Stepping?.Invoke();
        for (var triesLeft = OperatingSystem.IsWindows() ? 100 : 0; ; triesLeft--)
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
}
