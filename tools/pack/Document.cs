using System.Xml;
using System.Xml.Linq;

namespace Packing;

/// <summary>A file that the game reads as it is, made of one file of the content tree or joined from several.</summary>
sealed record Document(string Name, AssetKind Kind, ContentFile[] Sources, Func<IEnumerable<Fragments.Part>, byte[]> Join)
{
    public const string Settings = "Application.xml";

    public byte[] Make(string content) => Join(Sources.Select(source => new Fragments.Part(source.Name, File.ReadAllBytes(Path.Combine(content, source.Name)))));

    public AssetEntry Describe(byte[] bytes) => new()
    {
        Path = Path.ChangeExtension(Name, null),
        Kind = Kind,
        Extension = Path.GetExtension(Name),
        RootElement = Kind == AssetKind.Xml ? RootOf(bytes) : "",
    };

    string RootOf(byte[] bytes)
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(bytes));
            reader.MoveToContent();
            return reader.Name;
        }
        catch (XmlException e)
        {
            throw new ContentException(Sources[0].Name, e.LineNumber, e.Message);
        }
    }

    /// <summary>Makes the configuration file that tells the game which version was built.</summary>
    public static Document BuildConfig(ContentFile settings) => new("Korba/BuildConfig.xml", AssetKind.Xml, [settings], parts =>
    {
        using var text = new MemoryStream(parts.First().Bytes);
        var version = (string?)XElement.Load(text).Attribute("version") ?? throw new ContentException(Settings, 1, "no version");
        return System.Text.Encoding.UTF8.GetBytes(new XElement("ConfigVariableAsset",
            new XElement("KeyValues", new XAttribute("Key", "Version"), new XAttribute("Value", version), new XAttribute("Overload", "False"))).ToString());
    });
}
