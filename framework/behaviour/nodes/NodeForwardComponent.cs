namespace Quorin;

/// <summary>Sends the messages of its node to the nearest <see cref="DispatcherNodeComponent"/> above instead of to everybody.</summary>
[OnePerNode]
public class NodeForwardComponent : ScriptComponent
{
    bool toLocal = true;
    Dispatcher? dispatcher;
    Transform? targetNode;

    public bool ToLocal
    {
        get => toLocal;
        set
        {
            toLocal = value;
            dispatcher = null;
        }
    }

    public Dispatcher GetDispatcher(bool useCached)
    {
        if (useCached && dispatcher != null) return dispatcher;
        // Searches only above this node, because a dispatcher on the node itself serves what lies below it.
        var holder = toLocal ? this.FindUpward<IDispatcherHolder>() : null;
        targetNode = (holder as Component)?.Transform;
        return dispatcher = holder?.Dispatcher ?? GameSystem.Dispatcher;
    }

    /// <summary>The node whose dispatcher gets the messages; null when that is the main dispatcher.</summary>
    public Transform? GetTargetNode(bool useCached)
    {
        GetDispatcher(useCached);
        return targetNode;
    }

    /// <summary>For debugging: logs where the node's messages go.</summary>
    public void PrintLocalNode() =>
        EngineConsole.Info(GetTargetNode(useCached: false) is { } target ? "Local Node: " + target.GetFullName() : "No local node found.");

    protected override void OnParentChanged() => dispatcher = null;
}
