namespace Quorin;

/// <summary>
/// Live instances by type: modules, domains and entities, each listed under its class, bases and interfaces. Fills marked
/// members from them. Belongs to one loop and its thread.
/// </summary>
public partial class TypeCatalog
{
    readonly Dictionary<Type, InstanceInfo> typeToInstanceInfo = [];
    readonly Dictionary<string, Type> typeNameToType = [];
    TypeParser parser = null!;
    Dispatcher? dispatcher;

    /// <summary>Every type that ever had an instance or was waited for.</summary>
    public IReadOnlyCollection<Type> Types => typeToInstanceInfo.Keys;

    public void Initialize(TypeParser parser, Dispatcher dispatcher) => (this.parser, this.dispatcher) = (parser, dispatcher);

    public void Cleanup()
    {
        typeNameToType.Clear();
        typeToInstanceInfo.Clear();
        dispatcher = null;
    }

    /// <summary>False when the name is taken; the object is listed all the same.</summary>
    public bool Register(object obj, object? name = null)
    {
        var isComplete = true;
        foreach (var type in parser.Get(obj.GetType()).ListingTypes) isComplete &= AddInstance(type, name, obj);
        return isComplete;
    }

    /// <summary>False when the object or the name was not listed.</summary>
    public bool Unregister(object obj, object? name = null)
    {
        if (parser.Find(obj.GetType()) is not { } info) return false;
        var isComplete = true;
        foreach (var type in info.ListingTypes) isComplete &= RemoveInstance(type, name, obj);
        return isComplete;
    }

    /// <summary>The instance of that name; without a name the one that has been registered longest.</summary>
    public object? Find(Type type, object? name = null)
    {
        if (!typeToInstanceInfo.TryGetValue(type, out var info)) return null;
        return name == null ? info.Container.FirstValueOrDefault : info.NameMap.GetValueOrDefault(name);
    }

    public object? Find(string typeFullName, object? name = null) => typeNameToType.TryGetValue(typeFullName, out var type) ? Find(type, name) : null;
    public T? Find<T>(object? name = null) where T : class => Find(typeof(T), name) as T;

    public object? GetInstance(Type type) => Find(type);
    public T? GetInstance<T>() where T : class => Find<T>();

    public int GetInstanceCount(Type type) => GetContainer(type).Count;
    public int GetInstanceCount<T>() where T : class => GetInstanceCount(typeof(T));

    /// <summary>The live container, only to be read.</summary>
    public ObjectContainer GetContainer(Type type) =>
        typeToInstanceInfo.TryGetValue(type, out var info) ? info.Container : ObjectContainer<object>.EmptyContainer();

    public ObjectContainer<T> GetContainer<T>() where T : class =>
        typeToInstanceInfo.TryGetValue(typeof(T), out var info) ? (ObjectContainer<T>)info.Container : ObjectContainer<T>.EmptyContainer();

    public List<T> GetSnapshotList<T>() where T : class => GetContainer<T>().GetSnapshotList();
    public void GetSnapshotList<T>(List<T> list) where T : class => GetContainer<T>().GetSnapshotList(list);

    /// <summary>Walks without a copy while instances come and go.</summary>
    public Enumerable<T> GetEnumerable<T>() where T : class => new(GetContainer<T>());

    InstanceInfo GetInstanceInfo(Type type)
    {
        if (typeToInstanceInfo.TryGetValue(type, out var info)) return info;
        if (type.FullName is { } name) typeNameToType[name] = type;
        return typeToInstanceInfo[type] = new InstanceInfo((ObjectContainer)Activator.CreateInstance(typeof(ObjectContainer<>).MakeGenericType(type))!);
    }

    bool AddInstance(Type type, object? name, object obj)
    {
        var info = GetInstanceInfo(type);
        info.Container.Add(obj);
        Fulfil(info.UnnamedPostInjections, obj);
        if (name == null) return true;
        if (!info.NameMap.TryAdd(name, obj))
        {
            EngineConsole.Info($"TypeCatalog.AddInstance(): Name duplicated. Type: {type.FullName}, Name: {name}");
            return false;
        }
        if (info.NamedPostInjection.TryGetValue(name, out var waiting)) Fulfil(waiting, obj);
        return true;
    }

    bool RemoveInstance(Type type, object? name, object obj)
    {
        if (!typeToInstanceInfo.TryGetValue(type, out var info)) return false;
        info.Container.RemoveNow(obj);
        if (name == null || info.NameMap.Remove(name)) return true;
        EngineConsole.Info($"TypeCatalog.RemoveInstance(): No such name. Type: {type.FullName}, Name: {name}");
        return false;
    }

    /// <summary>All that is known of one type's instances.</summary>
    sealed class InstanceInfo(ObjectContainer container)
    {
        public ObjectContainer Container => container;
        public Dictionary<object, object> NameMap { get; } = [];
        public List<PostInjectEntry> UnnamedPostInjections { get; } = [];
        public Dictionary<object, List<PostInjectEntry>> NamedPostInjection { get; } = [];
    }

    /// <summary>A member that waits for an instance.</summary>
    readonly record struct PostInjectEntry(object Obj, TypeParser.InjectionInfo Info);

    public readonly struct Enumerable<T>(ObjectContainer<T> container) : IEnumerable<T> where T : class
    {
        public ObjectContainer.Enumerator<T> GetEnumerator() => container.LiveEnumeration().GetEnumerator();

        IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
        System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
