/*
 * Answers each request by searching the disk, with nothing kept between calls. FilesOf turns a
 * path without extension into the matching files, and Has, RootElementOf and Read start from it;
 * ReadTexture decodes what Read returns, and ReadSprite wraps that texture. A resource may be
 * split into fragments, which Read joins into one file.
 */
using System.Xml;

namespace Engine;

/// <summary>Reads unpacked files, anew each time, so that tests and authors see their changes. Vector drawings need the packer.</summary>
internal sealed class LooseFolder(string folder) : ContentSource
{
    /// <summary>The kind of resource that a file becomes, by its extension. The packer also uses it, and adds vector drawings.</summary>
    public static readonly Dictionary<string, AssetKind> Kinds = new()
    {
        [".png"] = AssetKind.Picture,
        [".jpg"] = AssetKind.Picture,
        [".ogg"] = AssetKind.Sound,
        [".wav"] = AssetKind.Sound,
        [".xml"] = AssetKind.Xml,
        [".frag"] = AssetKind.Shader,
        [".csv"] = AssetKind.Text,
        [".json"] = AssetKind.Text,
        [".txt"] = AssetKind.Text,
        [".bytes"] = AssetKind.Text,
        [".html"] = AssetKind.Text,
        [".htm"] = AssetKind.Text,
        [".yaml"] = AssetKind.Text,
        [".fnt"] = AssetKind.Text,
    };

    public override bool Has(string path, AssetKind kind) => FilesOf(path, kind).Length > 0;

    public override string? RootElementOf(string path)
    {
        // Only the first file is opened, and ordinal order can put a fragment there: "Town.a.xml"
        // comes before "Town.xml".
        if (FilesOf(path, AssetKind.Xml) is not [var first, ..]) return null;
        try
        {
            using var reader = XmlReader.Create(first);
            return reader.MoveToContent() == XmlNodeType.Element ? reader.LocalName : null;
        }
        catch (XmlException)
        {
            return null;
        }
    }

    /// <summary>
    /// Fragments are mapped to their whole before the extension goes, so a file and its fragments
    /// give one path.
    /// </summary>
    public override IEnumerable<string> XmlPaths =>
        Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Fragments.WholeOf(Path.GetRelativePath(folder, file).Replace('\\', '/')), null)).Distinct();

    public override LoadedFile? Read(string path, AssetKind kind)
    {
        var files = FilesOf(path, kind);
        if (files.Length == 0) return null;
        // The first file decides the extension; files of the same kind with another one, such as
        // "Text.txt" beside "Text.csv", are left out.
        var extension = Path.GetExtension(files[0]);
        // A lone file with nothing between path and extension is returned as it is. For folder
        // "/c" and path "Text", "/c/Text.csv" has 2 + 1 + 4 + 4 = 11 characters;
        // "/c/Text.shop.csv" has 16 and goes through Join.
        if (files.Length == 1 && files[0].Length == folder.Length + 1 + path.Length + extension.Length) return new(path + extension, File.ReadAllBytes(files[0]));
        var parts = files.Where(file => Path.GetExtension(file) == extension);
        return new(path + extension, Fragments.Join(parts.Select(file => new Fragments.Part(Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllBytes(file)))));
    }

    public override Sprite? ReadSprite(string path) =>
        ReadTexture(path) is { } texture ? Sprite.Create(texture, new(0, 0, texture.Width, texture.Height), new(0.5f)) : null;

    public override Texture? ReadTexture(string path) => Read(path, AssetKind.Picture) is { } file ? Texture2D.FromBytes(file.Bytes) : null;

    public override IEnumerable<string>? PicturesIn(string inside)
    {
        var directory = new DirectoryInfo(Path.Combine(folder, inside));
        if (!directory.Exists) return null;
        var names = directory.GetFiles().Where(file => Is(AssetKind.Picture, file.Name))
            .Select(file => $"{inside}/{Path.GetFileNameWithoutExtension(file.Name)}").Distinct().Order(StringComparer.Ordinal).ToArray();
        return names.Length == 0 ? null : names;
    }

    /// <summary>Finds the file of a path together with its fragments, such as "Text.csv" and "Text.shop.csv".</summary>
    string[] FilesOf(string path, AssetKind kind)
    {
        var full = Path.GetFullPath(Path.Combine(folder, path));
        var name = Path.GetFileName(full);
        var directory = Path.GetDirectoryName(full);
        // A path that ends in a slash has no file name, and enumerating a missing folder would
        // throw.
        if (name.Length == 0 || !Directory.Exists(directory)) return [];
        // The pattern also finds other kinds and longer names, so both are checked. The order is
        // fixed because Read takes the extension from the first file and passes the order on to
        // Join.
        return [.. Directory.EnumerateFiles(directory, name + ".*")
            .Where(file => Is(kind, file) && Path.GetFileNameWithoutExtension(Fragments.WholeOf(Path.GetFileName(file))) == name)
            .Order(StringComparer.Ordinal)];
    }

    /// <summary>
    /// The lookup minds case, so ".PNG" has no kind and is not found.
    /// </summary>
    static bool Is(AssetKind kind, string file) => Kinds.TryGetValue(Path.GetExtension(file), out var own) && own == kind;
}
