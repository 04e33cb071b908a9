using System.Security.Cryptography;

namespace Packing;

/// <summary>A file of the content tree as it was when it was last looked at.</summary>
/// <param name="Name">Path below the content folder, with slashes.</param>
/// <param name="Hash">Of its bytes; files of the same bytes are the same to the packer, whatever their dates.</param>
sealed record ContentFile(string Name, long Length, long Time, string Hash)
{
    /// <summary>Path of the resource: the name up to its extension.</summary>
    public string Path => System.IO.Path.ChangeExtension(Name, null);
    public string Extension => System.IO.Path.GetExtension(Name);

    /// <summary>All files in the order of their names. Hashes of files with the same length and date are taken over from the last time.</summary>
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
