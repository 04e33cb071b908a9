/*
 * Forwards name, transform and lookups to the carrying node, so Node must be set before any of
 * them is used.
 */
namespace Engine;

/// <summary>Something that a node carries.</summary>
public abstract class Component : EngineObject
{
    public SceneNode Node { get; internal set; } = null!;
    public Transform Transform => Node.Transform;
    /// <summary>
    /// Shared with the node: renaming one component renames the node and its other components.
    /// </summary>
    public override string Name { get => Node.Name; set => Node.Name = value; }

    public T? GetComponent<T>() where T : class => Node.GetComponent<T>();
    public Component? GetComponent(Type type) => Node.GetComponent(type);
    public void GetComponents<T>(List<T> found) where T : class => Node.GetComponents(found);
    public void GetComponentsInChildren<T>(List<T> found, bool inactiveToo = false) where T : class => Node.GetComponentsInChildren(found, inactiveToo);
    public T? GetComponentInParent<T>() where T : class => Node.GetComponentInParent<T>();
}
