namespace Quorin;

/// <summary>Finds the resources that the first scene lists by their names. Later scenes add theirs by <see cref="Combine"/>.</summary>
public class Repository : ScriptComponent, IFirstAwake
{
    const int FIRST_AWAKE_PRIORITY = 3000;

    /// <summary>Set this to index the names again in the next frame.</summary>
    public bool ArrangeNow;

    /// <summary>Whether to add the resources to the repository that exists already, and then destroy this node.</summary>
    public bool Combine;
    public List<EngineObject> Resources = [];

    public static Repository? Singleton { get; private set; }

    public Dictionary<string, EngineObject> NameMap { get; } = [];
    public int FirstAwakePriority => Combine ? FIRST_AWAKE_PRIORITY + 1 : FIRST_AWAKE_PRIORITY;

    public static bool Contains(string name) => Look(name) is not null;
    public static EngineObject? Find(string name) => Demand<EngineObject>(name, "Find(): FAIL: " + name);
    public static T? Find<T>(string name) where T : EngineObject => Demand<EngineObject>(name, "Find<T>(): FAIL: " + name) as T;

    /// <summary>The component on the root of a template that is given by its name; null when there is none.</summary>
    public static T? FindComponentOf<T>(string name) where T : class => Demand<SceneNode>(name, "FindComponentOf<T>(): FAIL: " + name)?.GetComponent<T>();

    public static SceneNode? Instantiate(string name) =>
        Demand<SceneNode>(name, $"Instantate(): Can't fine the name({name})") is { } template ? Instantiate(template) : null;

    public static SceneNode? Instantiate(string name, Vector3 position, Quaternion rotation)
    {
        var node = Instantiate(name);
        node?.Transform.Position = position;
        node?.Transform.Rotation = rotation;
        return node;
    }

    /// <summary>Makes a name stand for an instance instead of the template.</summary>
    public static void ReplaceTemplateToInstance(string name, EngineObject instance)
    {
        if (Demand<EngineObject>(name, $"ReplaceTemplateToInstance(): Can't fine the name({name})") is not null) Singleton!.NameMap[name] = instance;
    }

    public void FirstAwake()
    {
        Arrange();
        if (Combine) return;
        if (Singleton && Singleton != this) EngineConsole.Error("Repository: Repository component duplicated!!");
        Singleton = this;
    }

    public void Arrange()
    {
        ObjectList.Unique(Resources);
        ObjectList.Sort(Resources);
        NameMap.Clear();
        foreach (var resource in Resources) AddName(resource);
    }

    /// <summary>Indexes a resource, and all members if it is a list. False when the name is already taken.</summary>
    public bool AddName(EngineObject resource)
    {
        if (!NameMap.TryAdd(resource.Name, resource))
        {
            EngineConsole.Error($"Repository: Resource.name({resource.Name}) is duplicated");
            return false;
        }
        if (resource is not ObjectList list) return true;
        foreach (var member in list.Objects)
            if (member)
                AddName(member);
        return true;
    }

    public void CombineFrom(Repository other)
    {
        Resources.AddRange(other.Resources);
        Arrange();
    }

    protected override void OnWake()
    {
        if (!Combine) return;
        if (Singleton)
        {
            Singleton.CombineFrom(this);
            Destroy(Node);
        }
        else EngineConsole.Warning("Repository.Awake(): Can't fine the Repository to combine: " + Name);
    }

    protected override void OnUpdate()
    {
        if (!ArrangeNow) return;
        ArrangeNow = false;
        Arrange();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Singleton, this)) Singleton = null;
    }

    static EngineObject? Look(string name) => Singleton.OrNull()?.NameMap.GetValueOrDefault(name);

    static T? Demand<T>(string name, string failure) where T : EngineObject
    {
        if (Look(name) is T found) return found;
        EngineConsole.Error("Repository." + failure);
        return null;
    }
}
