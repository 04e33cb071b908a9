/*
 * Turns the attributes of the root element into a Font; what the file does not name keeps the
 * font's own default.
 */
namespace Engine;

/// <summary>Reads &lt;Font families="First, Second" bold="true"/&gt;.</summary>
internal static class FontFile
{
    public static EngineObject? Read(XmlFile file)
    {
        var font = new Font();
        // The value "A, , B" gives the families A and B. An unknown name or an unreadable bold
        // goes to file.Error.
        foreach (var attribute in file.Root.Attributes())
            if (attribute.Name.LocalName == "families")
                font.Families = attribute.Value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            else if (attribute.Name.LocalName == "bold" && ValueText.TryRead(typeof(bool), attribute.Value, out var bold))
                font.Bold = (bool)bold!;
            else
                file.Error(attribute, $"a font has no {attribute.Name.LocalName} of \"{attribute.Value}\"");
        return font;
    }
}
