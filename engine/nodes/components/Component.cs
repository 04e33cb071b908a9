namespace Engine;

/// <summary>The base of everything that a node carries.</summary>
public abstract class Component : EngineObject
{
    ComponentKind? kind;

    public SceneNode Node { get; internal set; } = null!;
    public Transform Transform => Node.Transform;
    public override string Name { get => Node.Name; set => Node.Name = value; }
    internal ComponentKind Kind => kind ??= ComponentKind.Of(GetType());

    /// <summary>More objects that get the named messages sent to this component's node; null for none.</summary>
    internal virtual IReadOnlyList<object>? Listeners => null;

    public T? GetComponent<T>() where T : class => Node.GetComponent<T>();
    public Component? GetComponent(Type type) => Node.GetComponent(type);
    public void GetComponents<T>(List<T> found) where T : class => Node.GetComponents(found);
    public void GetComponentsInChildren<T>(List<T> found, bool inactiveToo = false) where T : class => Node.GetComponentsInChildren(found, inactiveToo);
    public T? GetComponentInParent<T>() where T : class => Node.GetComponentInParent<T>();

    /// <summary>Called on the engine's own components when their node becomes active, before anything in its tree wakes.</summary>
    internal virtual void NodeSwitchedOn() { }

    /// <summary>Called on the engine's own components, before OnDisable, when their node or they themselves go.</summary>
    internal virtual void NodeSwitchedOff() { }

    /// <summary>Called on the engine's own components when their node, or one above it, gets a new parent.</summary>
    internal virtual void ParentsChanged() { }
}
