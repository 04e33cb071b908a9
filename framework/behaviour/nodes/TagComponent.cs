namespace Quorin;

/// <summary>Lets whoever holds a node get back to the object that drives it.</summary>
public class TagComponent : ScriptComponent
{
    [RunTimeOnly] public object? Tag;

    public static void SetTag(SceneNode node, object? tag) => (node.GetComponent<TagComponent>() ?? node.AddComponent<TagComponent>()).Tag = tag;
    public static void SetTag(Transform tr, object? tag) => SetTag(tr.Node, tag);

    public static object? GetTag(SceneNode node) => node.GetComponent<TagComponent>()?.Tag;
    public static object? GetTag(Transform tr) => GetTag(tr.Node);
}
