namespace Engine;

/// <summary>Something that a node carries.</summary>
public abstract class Component : EngineObject
{
    ComponentKind? kind;

    public SceneNode Node { get; internal set; } = null!;
    public Transform Transform => Node.Transform;
    public override string Name { get => Node.Name; set => Node.Name = value; }
    internal ComponentKind Kind => kind ??= ComponentKind.Of(GetType());

    /// <summary>Objects beside this component that named messages reach too.</summary>
    internal virtual IReadOnlyList<object>? Listeners => null;

    public T? GetComponent<T>() where T : class => Node.GetComponent<T>();
    public Component? GetComponent(Type type) => Node.GetComponent(type);
    public void GetComponents<T>(List<T> found) where T : class => Node.GetComponents(found);
    public void GetComponentsInChildren<T>(List<T> found, bool inactiveToo = false) where T : class => Node.GetComponentsInChildren(found, inactiveToo);
    public T? GetComponentInParent<T>() where T : class => Node.GetComponentInParent<T>();

    /// <summary>For the engine's own components: the node became active, and nothing in its tree has been woken yet.</summary>
    internal virtual void NodeSwitchedOn() { }

    /// <summary>For the engine's own components: the node is no longer active, or the component goes; OnDisable follows.</summary>
    internal virtual void NodeSwitchedOff() { }

    /// <summary>For the engine's own components: this node or one above it has a new parent.</summary>
    internal virtual void ParentsChanged() { }
}
