namespace Quorin;

/// <summary>Finds and changes what is around a node. Does the same as <see cref="TransformExtMethod"/>, but for nodes.</summary>
public static class SceneNodeExtMethod
{
    /// <summary>Switches the node on or off, and returns the new state.</summary>
    public static bool ToggleActive(this SceneNode obj)
    {
        obj.SetActive(!obj.ActiveSelf);
        return obj.ActiveSelf;
    }

    public static bool IsAncestor(this SceneNode child, SceneNode ancestor) => child.Transform.IsAncestor(ancestor.Transform);

    /// <summary>Creates a copy at the top of the scene, at the same position in the world.</summary>
    public static SceneNode Clone(this SceneNode target, string name)
    {
        var copy = EngineObject.Instantiate(target);
        copy.Name = name;
        return copy;
    }

    public static SceneNode AddChild(this SceneNode parent, string name) => SceneNodeEx.Create(name, parent);

    public static void AttachChild(this SceneNode parent, SceneNode child, bool reserveWorldPos = false) =>
        child.Transform.SetParent(parent.Transform, reserveWorldPos);

    public static bool RemoveChild(this SceneNode obj, string path) => obj.Transform.RemoveChild(path);

    public static SceneNode? FindChildByName(this SceneNode parent, string name) => parent.Transform.FindBelow(name)?.Node;
    public static Component? FindChildByName(this SceneNode parent, Type type, string name) => parent.Transform.FindChildByName(type, name);
    public static T? FindChildByName<T>(this SceneNode parent, string name) where T : class => parent.Transform.FindChildByName<T>(name);

    public static SceneNode? FindChild(this SceneNode parent, string path) => parent.Transform.FindChildByPath(path)?.Node;
    /// <summary>Finds a node by the names of its path. Without any names, it is this node itself.</summary>
    public static SceneNode? FindChild(this SceneNode parent, string[]? pathTokens) => parent.FindChild("./" + string.Join('/', pathTokens ?? []));

    public static Component? FindChild(this SceneNode parent, Type type, string path) => parent.Transform.FindChildByPath(type, path);
    public static T? FindChild<T>(this SceneNode parent, string path) where T : class => parent.Transform.FindChildByPath<T>(path);

    public static T? FindDownward<T>(this SceneNode obj) where T : class => obj.Transform.FindDownward<T>();
    public static SceneNode GetRoot(this SceneNode obj) => obj.Transform.Root.Node;

    public static Component GetOrAddComponent(this SceneNode obj, Type componentType) => obj.GetComponent(componentType) ?? obj.AddComponent(componentType);
    public static T GetOrAddComponent<T>(this SceneNode obj) where T : Component => obj.GetComponent<T>() ?? obj.AddComponent<T>();

    /// <summary>Finds a component by the name of its class, without namespace.</summary>
    public static Component? GetComponent(this SceneNode obj, string componentTypeName)
    {
        var components = new List<Component>();
        obj.GetComponents(components);
        return components.Find(component => component.GetType().Name == componentTypeName);
    }

    public static void SetLayer(this SceneNode obj, string layer, bool recursive) => obj.Transform.SetLayer(layer, recursive);
    public static void SetLayer(this SceneNode obj, int layer, bool recursive) => obj.Transform.SetLayer(layer, recursive);

    public static void DestroyAll(this List<SceneNode> list)
    {
        foreach (var node in list) EngineObject.Destroy(node);
        list.Clear();
    }

    /// <summary>Destroys the components' nodes and empties the list.</summary>
    public static void DestroyAll<T>(this List<T> list) where T : Component
    {
        foreach (var component in list)
            if (component)
                EngineObject.Destroy(component.Node);
        list.Clear();
    }

    public static bool IsDestroyed(this SceneNode? obj) => obj == null;
}
