namespace Quorin;

/// <summary>
/// Finds modules, domains and live entities by type, and fills the marked members of objects with them. Each is listed under its class, its
/// base classes and its interfaces. Only for the thread of one loop.
/// </summary>
public partial class TypeCatalog
{
    readonly Dictionary<Type, InstanceInfo> typeToInstanceInfo = [];
    readonly Dictionary<string, Type> typeNameToType = [];
    TypeParser parser = null!;
    Dispatcher? dispatcher;

    /// <summary>All types that have had an instance, or for which somebody has waited.</summary>
    public IReadOnlyCollection<Type> Types => typeToInstanceInfo.Keys;

    public void Initialize(TypeParser parser, Dispatcher dispatcher) => (this.parser, this.dispatcher) = (parser, dispatcher);

    public void Cleanup()
    {
        typeNameToType.Clear();
        typeToInstanceInfo.Clear();
        dispatcher = null;
    }

    /// <summary>Lists an object. False when the name is already taken, but the object is listed in any case.</summary>
    public bool Register(object obj, object? name = null)
    {
        var isComplete = true;
        foreach (var type in parser.Get(obj.GetType()).ListingTypes) isComplete &= AddInstance(type, name, obj);
        return isComplete;
    }

    /// <summary>Removes an object. False when the object or the name was not listed.</summary>
    public bool Unregister(object obj, object? name = null)
    {
        if (parser.Find(obj.GetType()) is not { } info) return false;
        var isComplete = true;
        foreach (var type in info.ListingTypes) isComplete &= RemoveInstance(type, name, obj);
        return isComplete;
    }

    /// <summary>The instance with this name or, without a name, the one that was registered first; null when there is none.</summary>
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

    /// <summary>The container itself, not a copy. Don't change it.</summary>
    public ObjectContainer GetContainer(Type type) =>
        typeToInstanceInfo.TryGetValue(type, out var info) ? info.Container : ObjectContainer<object>.EmptyContainer();

    public ObjectContainer<T> GetContainer<T>() where T : class =>
        typeToInstanceInfo.TryGetValue(typeof(T), out var info) ? (ObjectContainer<T>)info.Container : ObjectContainer<T>.EmptyContainer();

    public List<T> GetSnapshotList<T>() where T : class => GetContainer<T>().GetSnapshotList();
    public void GetSnapshotList<T>(List<T> list) where T : class => GetContainer<T>().GetSnapshotList(list);

    /// <summary>Enumerates the instances without a copy, even while some are added or removed.</summary>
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

    /// <summary>The instances of one type, and the members that wait for one.</summary>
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
