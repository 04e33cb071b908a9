namespace Engine;

public sealed partial class SceneNode
{
    readonly List<Component> components = new(4);
    Transform transform;

    // The transform from before the node became a rectangle; other code may still hold it.
    Transform? plainHandle;

    /// <summary>The node's components in the order in which they were added; the transform comes first.</summary>
    internal List<Component> Components => components;

    public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));

    public Component AddComponent(Type type)
    {
        if (typeof(Transform).IsAssignableFrom(type))
        {
            if (type == typeof(RectTransform)) BecomeRect();
            return transform;
        }
        if (ComponentKind.Of(type).OnePerNode is { } single && GetComponent(single) is { } present)
        {
            EngineConsole.Error($"{Name} has a {present.GetType().Name} already and takes no second one");
            return present;
        }
        if (typeof(UIComponent).IsAssignableFrom(type)) BecomeRect();
        var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        component.Node = this;
        components.Add(component);
        if (ActiveInHierarchy) Waking.WakeAdded(component);
        return component;
    }

    /// <summary>Finds the first component of a class or interface; null when there is none.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDoomed)
                return found;
        return null;
    }

    public Component? GetComponent(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component) && !component.IsDoomed)
                return component;
        return null;
    }

    public void GetComponents<T>(List<T> found) where T : class
    {
        found.Clear();
        AddOwn(found);
    }

    public void GetComponentsInChildren<T>(List<T> found, bool inactiveToo = false) where T : class
    {
        found.Clear();
        AddInChildren(found, inactiveToo);
    }

    public T? GetComponentInParent<T>() where T : class
    {
        for (var node = this; node is not null; node = node.parent)
            if (node.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    void AddOwn<T>(List<T> found) where T : class
    {
        foreach (var component in components)
            if (component is T match && !component.IsDoomed)
                found.Add(match);
    }

    void AddInChildren<T>(List<T> found, bool inactiveToo) where T : class
    {
        if (!inactiveToo && !ActiveInHierarchy) return;
        AddOwn(found);
        if (children is null) return;
        foreach (var child in children) child.AddInChildren(found, inactiveToo);
    }

    /// <summary>Turns the node into a rectangle, as the interface needs it. Whoever holds the old transform can go on using it.</summary>
    void BecomeRect()
    {
        if (rect is not null) return;
        rect = new() { AnchoredPosition = new(localPosition.X, localPosition.Y) };
        plainHandle = transform;
        components[0] = transform = new RectTransform { Node = this, Id = transform.Id };
        MarkRect();
    }
}
