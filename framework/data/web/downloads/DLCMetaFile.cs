using System.Text;

namespace Quorin;

/// <summary>The list of the files in a set of downloadable content: hash, size and path of each.</summary>
public class DLCMetaFile(DLCDef def)
{
    public const string FILENAME = "List.txt";

    static readonly char[] LIST_SEPARATORS = ['\r', '\n', ' ', '\t'];
    static readonly string[] ownFiles = [FILENAME, DLCModule.LIST_TIMESTAMP_FILENAME, DLCModule.DOWNLOADED_FILENAME];

    public class ContentFile
    {
        /// <summary>Below the set's folder.</summary>
        public string Path = "";
        public string FullPath = "";
        public long Size;

        /// <summary>MD5, in capital hexadecimal digits.</summary>
        public string Hash = "";

        /// <summary>The copy is there and as long as it should be.</summary>
        public bool HasItsSize => new FileInfo(FullPath) is { Exists: true } copy && copy.Length == Size;
    }

    public DLCDef Def { get; } = def;
    public List<ContentFile> Files { get; } = [];
    public string Path => EnginePath.Combine(Def.Path, FILENAME);

    /// <summary>Null when there is none, or one that does not parse.</summary>
    public static DLCMetaFile? FromLocal(DLCDef def) =>
        new DLCMetaFile(def).Path is var file && File.Exists(file) && WebCache.TryRead(file) is { } bytes
            ? FromContent(def, Encoding.UTF8.GetString(bytes))
            : null;

    public static DLCMetaFile? FromContent(DLCDef def, string? text) => new DLCMetaFile(def) is var list && list.Parse(text) ? list : null;

    /// <summary>Whether a name that came from a server stays inside the set's folder on any system, and is none of the set's own files.</summary>
    public static bool IsContentPath(string path) =>
        path.Split('/').All(step => step.Length > 0 && step[^1] != '.' && !step.Any(letter => letter is '\\' or ':' or <= ' '))
        && !ownFiles.Contains(path, StringComparer.OrdinalIgnoreCase);

    /// <summary>A file whose size is no number is left out; one that could do harm refuses the whole list.</summary>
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
        Files.Clear();
        Files.AddRange(files);
        return true;
    }

    public string ProduceContent() => string.Concat(Files.Select(file => $"{file.Hash}{file.Size,12} {file.Path}\r\n"));

    static bool Refuse(string reason, string what)
    {
        EngineConsole.Error("DLCMetaFile.Parse(): " + reason);
        EngineConsole.Error(what);
        return false;
    }
}
