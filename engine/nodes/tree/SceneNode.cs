namespace Engine;

/// <summary>A named node of a scene's tree. It has a place and carries components.</summary>
public sealed partial class SceneNode : EngineObject
{
    string name;
    int layer;

    public SceneNode(string name = "Node", bool rect = false) : this(name, rect, null) => Enter(SceneManager.Active);

    /// <summary>Makes a node outside of every scene. It sleeps until it, or the root above it, enters one.</summary>
    internal SceneNode(string name, bool rect, SceneNode? parent)
    {
        this.name = name;
        components.Add(transform = rect ? new RectTransform { Node = this } : new Transform { Node = this });
        if (rect) this.rect = new();
        if (parent is null) return;
        this.parent = parent;
        scene = parent.scene;
        siblingIndex = parent.ChildList.Count;
        parent.ChildList.Add(this);
    }

    public override string Name
    {
        get => name;
        set
        {
            if (name == value) return;
            NameIndex.Remove(this);
            name = value;
            if (ActiveInHierarchy) NameIndex.Add(this);
        }
    }

    public Transform Transform => transform;

    /// <summary>The scene that the node is in; null for one outside of every scene, such as a loaded template.</summary>
    public Scene Scene => scene!;
    public string Tag { get; set; } = "";

    /// <summary>The number of the object layer, 0 to 31. Any other number, as that of an unknown name, changes nothing.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (value is >= 0 and < 32) layer = value;
        }
    }
    public bool ActiveSelf { get; private set; } = true;
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Whether the tree below this root outlives the next scene.</summary>
    internal bool IsKept { get; set; }

    /// <summary>Calls the method of that name on every component that has one.</summary>
    public void Send(string function, object? argument = null) => NamedCalls.Send(this, function, argument);

    /// <summary>Finds an active node of the loaded scenes by its exact name, roots first; null when there is none.</summary>
    public static SceneNode? Find(ReadOnlySpan<char> name) => NameIndex.Find(name);

    /// <summary>Lists all nodes there are, also inactive and hidden ones and those of loaded templates.</summary>
    public static void AllInMemory(List<SceneNode> found)
    {
        found.Clear();
        foreach (var scene in SceneManager.All)
            foreach (var root in scene.Roots)
                root.AddTree(found);
        TemplateList.AddTo(found);
    }

    public static void AllActive<T>(List<T> found) where T : class
    {
        found.Clear();
        foreach (var scene in SceneManager.All)
            foreach (var root in scene.Roots)
                root.AddInChildren(found, inactiveToo: false);
    }

    internal void AddTree(List<SceneNode> found)
    {
        found.Add(this);
        if (children is null) return;
        foreach (var child in children) child.AddTree(found);
    }
}
