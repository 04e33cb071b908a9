namespace Engine;

/// <summary>A named place in a scene that carries components.</summary>
public sealed class SceneNode : EngineObject
{
    public SceneNode(string name = "Node", bool rect = false) => throw new NotImplementedException();

    public Transform Transform => throw new NotImplementedException();
    public Scene Scene => throw new NotImplementedException();
    public string Tag { get; set; } = "";
    public int Layer { get; set; }
    public bool ActiveSelf => throw new NotImplementedException();
    public bool ActiveInHierarchy => throw new NotImplementedException();

    public void SetActive(bool on) => throw new NotImplementedException();
    public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));
    public Component AddComponent(Type type) => throw new NotImplementedException();

    /// <summary>Of a class or an interface.</summary>
    public T? GetComponent<T>() where T : class => throw new NotImplementedException();
    public Component? GetComponent(Type type) => throw new NotImplementedException();
    public void GetComponents<T>(List<T> found) where T : class => throw new NotImplementedException();
    public void GetComponentsInChildren<T>(List<T> found, bool inactiveToo = false) where T : class => throw new NotImplementedException();
    public T? GetComponentInParent<T>() where T : class => throw new NotImplementedException();

    /// <summary>Calls the method of that name on every component; nobody needs to have it.</summary>
    public void Send(string function, object? argument = null) => throw new NotImplementedException();

    /// <summary>An active node of the loaded scenes by its exact name; roots first, then tree order.</summary>
    public static SceneNode? Find(string name) => throw new NotImplementedException();

    /// <summary>Every node there is: inactive, hidden and those of loaded templates too.</summary>
    public static void AllInMemory(List<SceneNode> found) => throw new NotImplementedException();
    public static void AllActive<T>(List<T> found) where T : class => throw new NotImplementedException();
}
