/*
 * Builds a material in two steps: the root's shader attribute picks the shader, then each child
 * element sets one value by its kind, name and value. Without the shader there is no material,
 * whereas a child that cannot be applied is only reported and the rest still count.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads &lt;Material shader="FX/Fade"&gt; with its values.</summary>
internal static class MaterialFile
{
    public static EngineObject? Read(XmlFile file)
    {
        var name = file.Root.Attribute("shader")?.Value ?? "";
        if (Shader.Find(name) is not { } shader)
        {
            file.Error(file.Root, $"there is no shader {name}");
            return null;
        }
        var material = new Material(shader);
        foreach (var element in file.Root.Elements())
            if (!Set(material, element.Name.LocalName, element.Attribute("name")?.Value ?? "", element.Attribute("value")?.Value ?? ""))
                file.Error(element, $"<{element.Name.LocalName}> of {element.Attribute("name")?.Value} cannot be \"{element.Attribute("value")?.Value}\"");
        return material;
    }

    /// <summary>
    /// Returns false for an unknown kind and also for a value that cannot be read, since a failed
    /// guard falls through to the default case.
    /// </summary>
    static bool Set(Material material, string kind, string name, string value)
    {
        switch (kind)
        {
            case "Float" when ValueText.TryRead(typeof(float), value, out var number): material.SetFloat(name, (float)number!); return true;
            case "Color" when ValueText.TryRead(typeof(Color), value, out var color): material.SetColor(name, (Color)color!); return true;
            case "Vector" when ValueText.TryRead(typeof(Vector4), value, out var vector): material.SetVector(name, (Vector4)vector!); return true;
            // Loading here searches the bundle being read first, and a texture that isn't found is
            // also added to Resources.Missed.
            case "Texture" when Resources.Load<Texture>(value) is { } texture: material.SetTexture(name, texture); return true;
            // A keyword is switched on by its presence; its value is ignored.
            case "Keyword": material.EnableKeyword(name); return true;
            default: return false;
        }
    }
}
