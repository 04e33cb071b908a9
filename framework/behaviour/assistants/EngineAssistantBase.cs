using System.Text;

namespace Quorin;

/// <summary>
/// Turns callbacks of the engine on its node into messages. Their filter is the node's place in the scene: "./OkButton"
/// below a dialog that has a dispatcher of its own, "TownMenuCanvas/Back" elsewhere.
/// </summary>
/// <remarks>A message object is reused by all assistants of its kind: read it during the dispatch and keep no reference.</remarks>
public abstract class EngineAssistantBase : ScriptComponent
{
    static readonly StringBuilder buffer = new();

    /// <summary>Gets what is delivered, and nobody else.</summary>
    [RunTimeOnly] public object? MessageReceiver;

    /// <summary>Delivers to all when there is no receiver.</summary>
    public bool DispatchingAlways;

    /// <summary>End of the filter; empty: the node's name. Counts when the assistant starts.</summary>
    public string EventName = "";

    /// <summary>Puts the names of the <see cref="UIEventPrefix"/> nodes above in front.</summary>
    public bool UseHierarchyPrefix = true;
    public bool DebugLog;

    public NodeForwarder NodeForwarder { get; } = new();
    public string MessageFilter { get; private set; } = "";

    public abstract class UIMessageBase : MessageBase
    {
        /// <summary>The node of the control.</summary>
        public SceneNode SceneNode = null!;
    }

    public abstract class PointerMessageBase : UIMessageBase
    {
        public PointerEvent Data = null!;
    }

    public abstract class DefaultMessageBase : UIMessageBase
    {
        public UIEvent Data = null!;
    }

    public abstract class AxisMessageBase : UIMessageBase
    {
        public AxisEvent Data = null!;
    }

    /// <summary>The first assistant of that kind on the component's node gets the receiver; false when there is none.</summary>
    public static bool SetReceiver<T>(Component component, object? receiver) where T : EngineAssistantBase
    {
        if (component.GetComponent<T>() is not { } assistant) return false;
        assistant.MessageReceiver = receiver;
        return true;
    }

    /// <summary>Also for a node that has never been awake, such as that of a template.</summary>
    public string BuildMessageFilter()
    {
        if (!NodeForwarder.IsInitialized) NodeForwarder.Setup(this);
        buffer.Clear();
        var target = NodeForwarder.GetTargetNode(useCached: true);
        if (target != null) buffer.Append(HandlerAttribute.LOCAL_PATH_START);
        if (UseHierarchyPrefix) AppendPrefixes(this, target);
        return buffer.Append(EventName.Length > 0 ? EventName : Node.Name).ToString();
    }

    /// <summary>For developers: logs the filter that the assistant would get where its node is now.</summary>
    public void PrintMessageFilter()
    {
        NodeForwarder.Setup(this);
        EngineConsole.Info($"MessageFilter: {BuildMessageFilter()}\nFullPath: {Transform.GetFullName()}");
    }

    /// <summary>How many handlers listen for exactly this control. None: it is dead, or its filter is misspelt somewhere.</summary>
    public int CountHandlers()
    {
        var count = 0;
        foreach (var (type, handlers) in NodeForwarder.GetDispatcher().TypeToGroup)
            if (type.IsSubclassOf(typeof(UIMessageBase)))
                count += handlers.GetHandlerCount(MessageFilter);
        return count;
    }

    protected override void OnWake() => NodeForwarder.Setup(this);
    protected override void OnEnable() => NodeForwarder.Setup(this);
    protected override void OnParentChanged() => NodeForwarder.Setup(this);
    protected override void OnStart() => MessageFilter = BuildMessageFilter();
    protected override void OnDestroy() => MessageReceiver = null;

    /// <summary>The node goes back to its template pool.</summary>
    protected virtual void OnDespawn() => MessageReceiver = null;

    /// <summary>Sends to all, whatever the receiver.</summary>
    protected void Dispatch(UIMessageBase msg)
    {
        if (DebugLog) EngineConsole.Info($"Message Dispatched: {msg.GetType()} / {MessageFilter}");
        msg.SceneNode = Node;
        NodeForwarder.Dispatch(null, msg, MessageFilter);
        msg.SceneNode = null!;
    }

    protected void Dispatch(PointerMessageBase msg, PointerEvent data)
    {
        msg.Data = data;
        Dispatch(msg);
        msg.Data = null!;
    }

    protected void Dispatch(DefaultMessageBase msg, UIEvent data)
    {
        msg.Data = data;
        Dispatch(msg);
        msg.Data = null!;
    }

    protected void Dispatch(AxisMessageBase msg, AxisEvent data)
    {
        msg.Data = data;
        Dispatch(msg);
        msg.Data = null!;
    }

    /// <summary>Sends to the receiver, or to all with <see cref="DispatchingAlways"/>, or to nobody. Whether somebody heard it.</summary>
    protected bool Deliver(MessageBase msg)
    {
        if (DebugLog) EngineConsole.Info($"{GetType()} dispatched: {msg.GetType()} / {MessageFilter}");
        return (MessageReceiver != null || DispatchingAlways) && NodeForwarder.Dispatch(MessageReceiver, msg, MessageFilter);
    }

    /// <summary>The outermost first.</summary>
    static void AppendPrefixes(Component from, Transform? target)
    {
        if (from.FindUpward<UIEventPrefix>(target) is not { } prefix) return;
        AppendPrefixes(prefix, target);
        buffer.Append(prefix.Prefix).Append('/');
    }
}
