namespace Quorin;

/// <summary>
/// An entity made of component entities, one of each class at most, which end with it. A subclass adds them in a set-up of its own,
/// between <see cref="EntityBase.BeginSetup"/> and <see cref="EntityBase.EndSetup()"/>, or later.
/// </summary>
public abstract class EntityBody : EntityBase
{
    readonly OrderedDictionary<Type, EntityComponentBase> components = [];

    /// <summary>Keeps the component also when it refuses its set-up.</summary>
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

    /// <summary>None when the component refuses its set-up.</summary>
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

    /// <summary>The component of exactly that class.</summary>
    public T? GetComponent<T>() where T : EntityComponentBase => (T?)components.GetValueOrDefault(typeof(T));

    /// <summary>The first component that is a T.</summary>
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
        // Asked before the set-up: a component that cannot be kept would live on with nobody to end it.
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
