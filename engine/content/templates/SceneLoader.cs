namespace Engine;

/// <summary>Reads scenes: content/Scenes/NAME.xml with the fragments beside it.</summary>
internal static class SceneLoader
{
    public static bool Exists(string name) => Resources.RootElementOf("Scenes/" + name) == "Scene";

    /// <summary>Builds the root nodes of a scene, still asleep and outside of every scene; null for an unknown scene.</summary>
    public static List<SceneNode>? Build(string name) =>
        Exists(name) && Resources.ReadFile("Scenes/" + name, AssetKind.Xml) is { } file && XmlFile.Parse(file.Name, file.Bytes) is { } xml
            ? TemplateReader.ReadScene(xml)
            : null;
}
