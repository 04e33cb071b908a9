using System.Globalization;
using System.Xml.Linq;

namespace Packing;

/// <summary>How the pictures of a folder are drawn, as content/Pages.xml says.</summary>
sealed record FolderSettings(string Path, bool Together, float Density, int Bleed, bool Touch, bool Fine)
{
    public const string FileName = "Pages.xml";

    /// <summary>Reads the settings of all folders, the longest paths first. The last entry holds for all other folders.</summary>
    public static FolderSettings[] ReadAll(string content)
    {
        var everything = new FolderSettings("", false, 1.5f, 2, false, false);
        var file = System.IO.Path.Combine(content, FileName);
        if (!File.Exists(file))
            return [everything];

        var root = XElement.Load(file);
        everything = Read(root, everything);
        return [.. root.Elements("Folder").Select(folder => Read(folder, everything)).OrderByDescending(folder => folder.Path.Length), everything];
    }

    static FolderSettings Read(XElement element, FolderSettings others) => new(
        (string?)element.Attribute("path") ?? "",
        (bool?)element.Attribute("together") ?? false,
        (float?)element.Attribute("density") ?? others.Density,
        (int?)element.Attribute("bleed") ?? others.Bleed,
        (bool?)element.Attribute("touch") ?? false,
        (bool?)element.Attribute("fine") ?? false);

    public bool Covers(string folder) => Path == "" || folder == Path || folder.StartsWith(Path + "/", StringComparison.Ordinal);

    /// <summary>The name of the group of pages that gets the pictures of a folder.</summary>
    public string GroupOf(string folder) => Together ? Path : folder;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Density} {Bleed} {Touch} {Fine}");
}
