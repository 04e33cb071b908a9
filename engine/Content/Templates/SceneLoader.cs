namespace Engine;

/// <summary>Reads scenes: content/Scenes/NAME.xml with the fragments beside it.</summary>
internal static class SceneLoader
{
    public static bool Exists(string name) => throw new NotImplementedException();

    /// <summary>The root nodes in their order, whole and asleep, outside of every scene; null for an unknown scene.</summary>
    public static List<SceneNode>? Build(string name) => throw new NotImplementedException();
}
