namespace Engine;

/// <summary>Scenes are content/Scenes/NAME.xml with the fragments beside it.</summary>
internal static class SceneFiles
{
    public static bool Exists(string name) => throw new NotImplementedException();

    /// <summary>The root nodes in their order, whole and asleep, outside of every scene.</summary>
    public static List<SceneNode> Read(string name) => throw new NotImplementedException();
}
