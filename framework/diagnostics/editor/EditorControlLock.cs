namespace Quorin;

/// <summary>Holds an editor's view on a node while it is active.</summary>
public class EditorControlLock : ScriptComponent
{
    static EditorControlLock? instance;

    public SceneNode? HierarchySelection;
    public Camera? SceneViewCamera;

    /// <summary>The one among all loaded nodes, switched on or not.</summary>
    public static EditorControlLock? Instance => instance != null ? instance : instance = Find();

    public static void Activate(bool active) => Instance.OrNull()?.Node.SetActive(active);

    public static void ToggleActive()
    {
        if (Instance is { } found) found.Node.SetActive(!found.Node.ActiveSelf);
    }

    static EditorControlLock? Find()
    {
        var nodes = new List<SceneNode>();
        SceneNode.AllInMemory(nodes);
        return nodes.Select(node => node.GetComponent<EditorControlLock>()).FirstOrDefault(found => found != null);
    }
}
