namespace Quorin;

/// <summary>A component with its own dispatcher for the nodes below it.</summary>
public interface IDispatcherHolder
{
    Dispatcher Dispatcher { get; }
}

/// <summary>
/// Gives the nodes below it a dispatcher of their own, so that an open dialog hears only its own buttons. Handlers with a local filter,
/// such as "./OkButton", are registered here.
/// </summary>
[OnePerNode]
public class DispatcherNodeComponent : ScriptComponent, IDispatcherHolder, ILateDestroyed
{
    public Dispatcher Dispatcher { get; } = new();

    /// <summary>Registers the object's local handlers; false, with a line in the log, when this node has no dispatcher.</summary>
    public static bool Register(SceneNode node, object obj) => Register(node.Transform, obj);

    public static bool Register(Transform tr, object obj)
    {
        if (Find(tr, "Register") is not { } holder) return false;
        Register(holder, obj);
        return true;
    }

    public static void Register(DispatcherNodeComponent component, object obj) => component.Dispatcher.RegisterMethods(obj, isLocal: true);

    public static bool Unregister(SceneNode node, object obj) => Unregister(node.Transform, obj);

    public static bool Unregister(Transform tr, object obj)
    {
        if (Find(tr, "Unregister") is not { } holder) return false;
        Unregister(holder, obj);
        return true;
    }

    public static void Unregister(DispatcherNodeComponent component, object obj) => component.Dispatcher.UnregisterMethods(obj, isLocal: true);

    /// <summary>Cleans up two frames later, so that objects destroyed in the same frame can still unregister.</summary>
    protected override void OnDestroy() => GameSystem.LateDestroy(this);

    public void OnLateDestroyed() => Dispatcher.Cleanup();

    static DispatcherNodeComponent? Find(Transform tr, string operation)
    {
        if (tr.GetComponent<DispatcherNodeComponent>() is { } found) return found;
        EngineConsole.Error($"DispatcherNodeComponent.{operation}(): SceneNode doesn't have DispatcherNodeComponent: {tr.GetFullName()}");
        return null;
    }
}
