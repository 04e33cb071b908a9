/*
 * Fills Application, Layers and SortingLayers from an XML resource, if there is one. A missing
 * product name or an empty layer list leaves the present value, while a missing identifier,
 * version or icon becomes empty.
 */
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads content/Application.xml: product name, identifier, version, icon, object layers and sorting layers.</summary>
internal static class ApplicationFile
{
    public static void Read()
    {
        if (!Resources.Exists("Application", typeof(TextResource)) || Resources.Load<TextResource>("Application") is not { } file) return;
        try
        {
            // Parsing comes before the first assignment, so malformed XML is logged with its line
            // and changes nothing.
            var root = XDocument.Parse(file.Text).Root!;
            Application.ProductName = (string?)root.Attribute("product") ?? Application.ProductName;
            Application.Identifier = (string?)root.Attribute("identifier") ?? "";
            Application.Version = (string?)root.Attribute("version") ?? "";
            Application.Icon = (string?)root.Attribute("icon") ?? "";
            if (Names(root, "Layer") is { Length: > 0 } layers) Layers.Names = layers;
            if (Names(root, "SortingLayer") is { Length: > 0 } sorting) SortingLayers.Names = sorting;
        }
        catch (XmlException exception)
        {
            EngineConsole.Error($"Application.xml:{exception.LineNumber}: {exception.Message}");
        }
    }

    /// <summary>
    /// An element without a name still yields an empty entry, so those after it keep their index.
    /// </summary>
    static string[] Names(XElement root, string element) => [.. root.Elements(element).Select(e => (string?)e.Attribute("name") ?? "")];
}
