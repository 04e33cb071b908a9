namespace Quorin;

/// <summary>Marks the active scene with texts that code can check later.</summary>
public sealed class SceneTag : ScriptComponent
{
    const string OBJ_NAME = "#SceneTag#";

    static readonly List<SceneNode> roots = [];
    readonly HashSet<string> tags = [];

    /// <summary>Adds a mark to the active scene; false when it is already there.</summary>
    public static bool Add(string tag) => OfActiveScene().tags.Add(tag);
    public static bool Remove(string tag) => OfActiveScene().tags.Remove(tag);
    public static bool Contains(string tag) => OfActiveScene().tags.Contains(tag);

    static SceneTag OfActiveScene()
    {
        SceneManager.Active.GetRoots(roots);
        var node = roots.Find(root => root.Name == OBJ_NAME) ?? new SceneNode(OBJ_NAME) { HideFlags = HideFlags.HideInHierarchy | HideFlags.DontSave };
        return node.GetOrAddComponent<SceneTag>();
    }
}
