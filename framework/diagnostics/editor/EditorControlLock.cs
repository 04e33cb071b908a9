namespace Quorin;

/// <summary>While it is active, keeps an editor's selection and view on certain nodes.</summary>
public class EditorControlLock : ScriptComponent
{
    static EditorControlLock? instance;

    public SceneNode? HierarchySelection;
    public Camera? SceneViewCamera;

    /// <summary>The only lock among all loaded nodes, even if it is switched off; null when there is none.</summary>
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
