using System.Text;
using System.Xml.Linq;

namespace Engine;

/// <summary>Makes bundles of templates, scenes and settings, with the sounds that they name. Those with pictures need the packer.</summary>
/// <param name="assetsFolder">The packed content from which the sounds are taken.</param>
public sealed class BundleWriter(string assetsFolder)
{
    readonly AssetIndex? packed = AssetIndex.Open(assetsFolder);
    readonly SortedDictionary<string, (AssetEntry Entry, byte[] Bytes)> files = new(StringComparer.Ordinal);

    /// <summary>Adds every XML file of one folder of the packed content.</summary>
    public BundleWriter AddFolder(string folder)
    {
        foreach (var entry in packed?.Entries ?? [])
            if (entry.Kind == AssetKind.Xml && entry.Folder == folder)
                AddXml(entry.Path, Encoding.UTF8.GetString(packed!.ReadBytes(entry)).TrimStart('\uFEFF'));
        return this;
    }

    /// <summary>Adds an XML file and the sounds that it names. It replaces what was added under that path before.</summary>
    public BundleWriter AddXml(string path, string xml)
    {
        var root = XElement.Parse(xml);
        Add(new() { Path = path, Kind = AssetKind.Xml, Extension = ".xml", RootElement = root.Name.LocalName }, Encoding.UTF8.GetBytes(xml));
        foreach (var name in root.DescendantsAndSelf().Attributes().SelectMany(setting => setting.Value.Split(',', StringSplitOptions.TrimEntries)))
            if (packed?.Find(name, AssetKind.Sound) is { } sound)
                Add(sound, packed.ReadBytes(sound));
        return this;
    }

    public byte[] ToBytes() => BundleFile.Pack(new("", [], [.. files.Values.Select(file => file.Entry)]), name => files[name].Bytes);

    void Add(AssetEntry entry, byte[] bytes) => files[entry.Path + entry.Extension] = (entry, bytes);
}
