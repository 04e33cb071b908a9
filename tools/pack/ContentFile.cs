using System.Security.Cryptography;

namespace Packing;

/// <summary>A file of the content tree, as it was when the packer last looked at it.</summary>
/// <param name="Name">The path below the content folder, with slashes.</param>
/// <param name="Hash">A hash of the file's bytes. To the packer, files with the same bytes are the same, whatever their dates.</param>
sealed record ContentFile(string Name, long Length, long Time, string Hash)
{
    /// <summary>The path of the resource, which is the name without its extension.</summary>
    public string Path => System.IO.Path.ChangeExtension(Name, null);
    public string Extension => System.IO.Path.GetExtension(Name);

    /// <summary>Reads the whole tree, sorted by names. Files of unchanged length and date keep the hash from the last time.</summary>
    public static ContentFile[] ReadAll(string folder, IReadOnlyDictionary<string, ContentFile> known)
    {
        var root = new DirectoryInfo(folder);
        return root.EnumerateFiles("*", SearchOption.AllDirectories)
            .Where(file => !file.Name.StartsWith('.'))
            .AsParallel()
            .Select(file =>
            {
                var name = System.IO.Path.GetRelativePath(root.FullName, file.FullName).Replace('\\', '/');
                var time = file.LastWriteTimeUtc.Ticks;
                return known.TryGetValue(name, out var before) && before.Length == file.Length && before.Time == time
                    ? before
                    : new ContentFile(name, file.Length, time, Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file.FullName)).AsSpan(0, 16)));
            })
            .OrderBy(file => file.Name, StringComparer.Ordinal)
            .ToArray();
    }

    public override string ToString() => $"{Name}\t{Length}\t{Time}\t{Hash}";

    public static ContentFile Parse(string line) =>
        line.Split('\t') is [var name, var length, var time, var hash] ? new(name, long.Parse(length), long.Parse(time), hash) : throw new FormatException(line);
}
