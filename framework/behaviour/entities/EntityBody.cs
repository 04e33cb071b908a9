namespace Quorin;

/// <summary>
/// An entity made of components, at most one of each class, which are cleaned up with it. A subclass adds them during its set-up, between
/// <see cref="EntityBase.BeginSetup"/> and <see cref="EntityBase.EndSetup()"/>, or later.
/// </summary>
public abstract class EntityBody : EntityBase
{
    readonly OrderedDictionary<Type, EntityComponentBase> components = [];

    /// <summary>Adds a component, and keeps it even if it refuses its set-up.</summary>
    public void AddComponent(EntityComponentBase component)
    {
        if (component.IsAttached)
        {
            EngineConsole.Error($"EntityBody.AddComponent(): {component.GetType()} already attached.");
            return;
        }
        Attach(component);
        Keep(component);
    }

    /// <summary>Creates a component and adds it; null when it refuses its set-up.</summary>
    public T? AddComponent<T>() where T : EntityComponentBase, new()
    {
        var component = new T();
        if (!Attach(component))
        {
            EngineConsole.Error($"EntityBodyBase.AddComponent(): {typeof(T)}.Setup() failed.");
            return null;
        }
        Keep(component);
        return component;
    }

    /// <summary>The component of exactly this class; null when there is none.</summary>
    public T? GetComponent<T>() where T : EntityComponentBase => (T?)components.GetValueOrDefault(typeof(T));

    /// <summary>The first component that is a <typeparamref name="T"/>; null when there is none.</summary>
    public T? FindComponent<T>() where T : class => (T?)FindComponent(typeof(T));

    public object? FindComponent(Type type) => components.Values.FirstOrDefault(type.IsInstanceOfType);

    public void RemoveComponent<T>() where T : EntityComponentBase
    {
        if (GetComponent<T>() is not { } component)
        {
            EngineConsole.Error($"EntityBodyBase.RemoveComponent(): No such component: {typeof(T)}");
            return;
        }
        component.Cleanup();
        components.Remove(typeof(T));
    }

    protected override void OnCleanup()
    {
        foreach (var component in components.Values.ToArray()) component.Cleanup();
        components.Clear();
    }

    bool Attach(EntityComponentBase component)
    {
        // Check this before the set-up: a component that is set up but can't be kept would never be cleaned up.
        if (components.ContainsKey(component.GetType())) throw new ArgumentException($"{GetType()} has a {component.GetType()} already");
        component.Body = this;
        return component.Setup();
    }

    void Keep(EntityComponentBase component)
    {
        components.Add(component.GetType(), component);
        if (!IsInitialized) return;
        GameSystem.TypeCatalog.InjectComponent(component);
        component.ComponentLinked();
    }
}
