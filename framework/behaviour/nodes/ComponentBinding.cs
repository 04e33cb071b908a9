/*
 * Register looks up the dispatcher on the owner's own node once and keeps it, so Unregister and
 * InnerDispatch use that same one. Dispatch instead goes through the forwarder, which finds its
 * destination at the first message.
 */
namespace Quorin;

/// <summary>Connects a scene component to the framework: injects its members, registers its handlers and sends its messages.</summary>
sealed class ComponentBinding(Component owner)
{
    readonly NodeForwarder nodeForwarder = new();
    Dispatcher? nodeDispatcher;

    public void Register()
    {
        GameSystem.Inject(owner);
        nodeDispatcher = owner.GetComponent<DispatcherNodeComponent>()?.Dispatcher;
        nodeDispatcher?.RegisterMethods(owner, isLocal: true);
        GameSystem.Dispatcher.RegisterMethods(owner);
        // Setup also clears the forwarder's cached destination, so registering again finds the
        // right one after a move.
        nodeForwarder.Setup(owner);
    }

    public void Unregister()
    {
        // Handlers go first, so none stays registered on an owner whose injection is undone.
        GameSystem.Dispatcher.UnregisterMethods(owner);
        nodeDispatcher?.UnregisterMethods(owner, isLocal: true);
        GameSystem.Uninject(owner);
    }

    public bool Dispatch(object? receiver, MessageBase msg, object? filter) => nodeForwarder.Dispatch(receiver, msg, filter);

    public bool InnerDispatch(MessageBase msg, object? filter)
    {
        if (nodeDispatcher != null) return nodeDispatcher.Dispatch(null, msg, filter);
        EngineConsole.Warning("EngineComponent.InnerDispatch(): No DispatcherNodeComponent exists: " + owner.Transform.GetFullName());
        return false;
    }
}
