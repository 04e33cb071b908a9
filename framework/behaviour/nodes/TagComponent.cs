namespace Quorin;

/// <summary>Stores with a node the object that controls it, so that whoever has the node can find that object.</summary>
public class TagComponent : ScriptComponent
{
    [RunTimeOnly] public object? Tag;

    public static void SetTag(SceneNode node, object? tag) => (node.GetComponent<TagComponent>() ?? node.AddComponent<TagComponent>()).Tag = tag;
    public static void SetTag(Transform tr, object? tag) => SetTag(tr.Node, tag);

    public static object? GetTag(SceneNode node) => node.GetComponent<TagComponent>()?.Tag;
    public static object? GetTag(Transform tr) => GetTag(tr.Node);
}
