using System.Security.Cryptography;
using System.Text;

namespace Packing;

/// <summary>Remembers what was packed the last time, in a file beside the index.</summary>
sealed class PackState
{
    const string FileName = "Packed";

    /// <summary>Changes with every change of the packer; everything but pages is then made anew (see <see cref="DrawingStamp"/>).</summary>
    public static string Stamp { get; } = typeof(PackState).Module.ModuleVersionId.ToString("N");

    public IReadOnlyDictionary<string, ContentFile> Files { get; private init; } = new Dictionary<string, ContentFile>();

    public static PackState Read(string assets)
    {
        var file = Path.Combine(assets, FileName);
        if (!File.Exists(file) || File.ReadAllLines(file) is not [var stamp, .. var lines] || stamp != Stamp)
            return new();
        return new() { Files = lines.Select(ContentFile.Parse).ToDictionary(line => line.Name) };
    }

    /// <summary>Writes the list in one step, since half a list could not be read.</summary>
    public static void Write(string assets, IEnumerable<ContentFile> files) =>
        SafeFile.Write(Path.Combine(assets, FileName), Encoding.UTF8.GetBytes(string.Join('\n', files.Select(file => file.ToString()).Prepend(Stamp))));

    public static void Forget(string assets) => File.Delete(Path.Combine(assets, FileName));

    public bool IsSame(ContentFile[] files) => files.Length == Files.Count && files.All(IsSame);

    /// <summary>Whether a file is unchanged: <see cref="ContentFile.ReadAll"/> then returns the very object of the last time.</summary>
    bool IsSame(ContentFile file) => Files.TryGetValue(file.Name, out var before) && ReferenceEquals(before, file);

    /// <summary>A short name for a set of files and their settings, which changes with any of them.</summary>
    public static string KeyOf(IEnumerable<ContentFile> files, string settings = "")
    {
        var text = new StringBuilder(settings);
        foreach (var file in files)
            text.Append('\n').Append(file.Name).Append('\t').Append(file.Hash);
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())).AsSpan(0, 6));
    }
}
