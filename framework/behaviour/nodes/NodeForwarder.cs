namespace Quorin;

/// <summary>Sends the messages of one component to where its node forwards them. The destination is looked up once.</summary>
public sealed class NodeForwarder
{
    Component? owner;
    NodeForwardComponent? forwardCompo;
    Dispatcher? dispatcher;

    public bool IsInitialized => owner != null;

    /// <summary>Sets the component. Call this again when it has moved to another place in the scene.</summary>
    public void Setup(Component owner)
    {
        this.owner = owner;
        dispatcher = null;
    }

    public Dispatcher GetDispatcher()
    {
        if (owner == null)
        {
            EngineConsole.Error("NodeForwarder.GetDispatcher(): Not setuped. Invoke Setup() before use.");
            return GameSystem.Dispatcher;
        }
        if (dispatcher != null) return dispatcher;
        forwardCompo = owner.GetComponent<NodeForwardComponent>();
        return dispatcher = forwardCompo?.GetDispatcher(useCached: false) ?? GameSystem.Dispatcher;
    }

    /// <summary>The node whose dispatcher gets the messages; null when that is the main dispatcher.</summary>
    public Transform? GetTargetNode(bool useCached)
    {
        GetDispatcher();
        return forwardCompo?.GetTargetNode(useCached);
    }

    /// <param name="receiver">The only object whose handlers get the message; null for all.</param>
    public bool Dispatch(object? receiver, MessageBase msg, object? filter) => GetDispatcher().Dispatch(receiver, msg, filter);
}
