namespace Quorin;

/// <summary>Sends the messages of one component to where its node forwards them; looks that up once.</summary>
public sealed class NodeForwarder
{
    Component? owner;
    NodeForwardComponent? forwardCompo;
    Dispatcher? dispatcher;

    public bool IsInitialized => owner != null;

    /// <summary>Again whenever the owner has moved to another place of the tree.</summary>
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

    /// <summary>The node whose dispatcher gets the messages; none for the main one.</summary>
    public Transform? GetTargetNode(bool useCached)
    {
        GetDispatcher();
        return forwardCompo?.GetTargetNode(useCached);
    }

    /// <param name="receiver">Reaches only this object's own handlers; none: all.</param>
    public bool Dispatch(object? receiver, MessageBase msg, object? filter) => GetDispatcher().Dispatch(receiver, msg, filter);
}
