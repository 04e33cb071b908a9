namespace Engine;

/// <summary>Turns an XML file into the asset that its root element names, such as a template, a material or a data asset.</summary>
internal static class XmlAssets
{
    static readonly Dictionary<string, (Type Type, Func<XmlFile, EngineObject?> Build)> builders = new()
    {
        ["Node"] = (typeof(SceneNode), TemplateReader.ReadTemplate),
        ["Use"] = (typeof(SceneNode), TemplateReader.ReadTemplate),
        ["Material"] = (typeof(Material), MaterialFile.Read),
        ["Font"] = (typeof(Font), FontFile.Read),
        ["Controller"] = (typeof(AnimatorController), ControllerFile.Read),
        ["AnimationClip"] = (typeof(AnimationClip), ClipFile.Read),
        // Scenes are listed so that one can ask for their existence; the scene manager enters them.
        ["Scene"] = (typeof(Scene), _ => null),
    };

    /// <summary>The type of asset that files with this root element become; null when they are no asset.</summary>
    public static Type? TypeOf(string rootElement) => builders.TryGetValue(rootElement, out var known) ? known.Type : ClassNames.DataAsset(rootElement);

    public static EngineObject? Build(XmlFile file)
    {
        if (builders.TryGetValue(file.RootName, out var known)) return known.Build(file);
        if (ClassNames.DataAsset(file.RootName) is not { } type) return null;
        var asset = (DataAsset)Activator.CreateInstance(type, nonPublic: true)!;
        new SettingReader(file, null).Apply(asset, file.Root, null);
        return asset;
    }
}
