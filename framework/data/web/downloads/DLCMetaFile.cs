using System.Text;

namespace Quorin;

/// <summary>The list of files in a set of downloadable content, with the hash, size and path of each.</summary>
public class DLCMetaFile(DLCDef def)
{
    public const string FILENAME = "List.txt";

    static readonly char[] LIST_SEPARATORS = ['\r', '\n', ' ', '\t'];
    static readonly string[] ownFiles = [FILENAME, DLCModule.LIST_TIMESTAMP_FILENAME, DLCModule.DOWNLOADED_FILENAME];

    public class ContentFile
    {
        /// <summary>The path below the set's folder.</summary>
        public string Path = "";
        public string FullPath = "";
        public long Size;

        /// <summary>The MD5 hash in capital hexadecimal digits.</summary>
        public string Hash = "";

        /// <summary>Whether the copy exists and has the right size.</summary>
        public bool HasItsSize => new FileInfo(FullPath) is { Exists: true } copy && copy.Length == Size;
    }

    public DLCDef Def { get; } = def;
    public List<ContentFile> Files { get; } = [];
    public string Path => EnginePath.Combine(Def.Path, FILENAME);

    /// <summary>Reads the list from this device; null when it is missing or invalid.</summary>
    public static DLCMetaFile? FromLocal(DLCDef def) =>
        new DLCMetaFile(def).Path is var file && File.Exists(file) && WebCache.TryRead(file) is { } bytes
            ? FromContent(def, Encoding.UTF8.GetString(bytes))
            : null;

    public static DLCMetaFile? FromContent(DLCDef def, string? text) => new DLCMetaFile(def) is var list && list.Parse(text) ? list : null;

    /// <summary>
    /// Whether a path from a server is safe: it must stay inside the set's folder on every system, and must not be one of the files in
    /// which the set itself is managed.
    /// </summary>
    public static bool IsContentPath(string path) =>
        path.Split('/').All(step => step.Length > 0 && step[^1] != '.' && !step.Any(letter => letter is '\\' or ':' or <= ' '))
        && !ownFiles.Any(own => path.StartsWith(own, StringComparison.OrdinalIgnoreCase));

    /// <summary>Reads a list. A file with an unreadable size is left out; an unsafe path makes the whole list invalid.</summary>
    public bool Parse(string? content)
    {
        if (content.IsNullOrEmpty()) return false;
        var tokens = content.Split(LIST_SEPARATORS, StringSplitOptions.RemoveEmptyEntries);
        if (tokens.Length % 3 != 0) return Refuse("List content is invalid.", content);

        var files = new List<ContentFile>();
        foreach (var triple in tokens.Chunk(3))
        {
            var (hash, sizeText, path) = (triple[0], triple[1], triple[2]);
            if (!long.TryParse(sizeText, out var size)) Refuse("Failed to parse file size.", $"{path} / {sizeText} / {hash}");
            else if (size < 0 || !IsContentPath(path)) return Refuse("List content is invalid.", $"{path} / {sizeText} / {hash}");
            else files.Add(new() { Path = path, FullPath = EnginePath.PlatformCombine(Def.Path, path), Size = size, Hash = hash });
        }
        var folders = FoldersOf(files).ToHashSet(StringComparer.OrdinalIgnoreCase);
        if (files.Find(file => folders.Contains(file.Path)) is { } both) return Refuse("A name is both a file and a folder.", both.Path);
        Files.Clear();
        Files.AddRange(files);
        return true;
    }

    /// <summary>
    /// Deletes everything that the list does not name, such as parts of broken downloads. Files of an older list must go because they may
    /// lie where this list has a folder, or the reverse.
    /// </summary>
    public void DeleteOthers()
    {
        var files = Files.Select(file => file.Path).Concat(ownFiles).ToHashSet();
        var folders = FoldersOf(Files).ToHashSet();
        Sweep(new(Def.Path), "");

        void Sweep(DirectoryInfo folder, string path)
        {
            foreach (var entry in folder.GetFileSystemInfos())
            {
                var name = path + entry.Name;
                if (entry is not DirectoryInfo inner)
                {
                    if (!files.Contains(name)) entry.Delete();
                }
                else if (folders.Contains(name)) Sweep(inner, name + "/");
                else inner.Delete(recursive: true);
            }
        }
    }

    public string ProduceContent() => string.Concat(Files.Select(file => $"{file.Hash}{file.Size,12} {file.Path}\r\n"));

    /// <summary>All folders that the files need: "a" and "a/b" for "a/b/c".</summary>
    static IEnumerable<string> FoldersOf(List<ContentFile> files)
    {
        foreach (var file in files)
            for (var end = file.Path.IndexOf('/'); end >= 0; end = file.Path.IndexOf('/', end + 1))
                yield return file.Path[..end];
    }

    static bool Refuse(string reason, string what)
    {
        EngineConsole.Error("DLCMetaFile.Parse(): " + reason);
        EngineConsole.Error(what);
        return false;
    }
}
