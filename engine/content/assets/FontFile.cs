/*
 * Builds a font from the root element's attributes alone. Faulty attributes are reported and
 * skipped, so a font always results, if need be with no families and not bold.
 */
namespace Engine;

/// <summary>Reads &lt;Font families="First, Second" bold="true"/&gt;.</summary>
internal static class FontFile
{
    public static EngineObject? Read(XmlFile file)
    {
        var (families, bold) = (Array.Empty<string>(), false);
        // "Arial, ,Noto Sans" gives two families. An unreadable bold ends in the error branch,
        // like an unknown attribute, and bold stays false.
        foreach (var attribute in file.Root.Attributes())
            if (attribute.Name.LocalName == "families")
                families = attribute.Value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            else if (attribute.Name.LocalName == "bold" && ValueText.TryRead(typeof(bool), attribute.Value, out var value))
                bold = (bool)value!;
            else
                file.Error(attribute, $"a font has no {attribute.Name.LocalName} of \"{attribute.Value}\"");
        return new Font { Families = families, Bold = bold };
    }
}
