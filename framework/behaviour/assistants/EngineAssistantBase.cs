using System.Text;

namespace Quorin;

/// <summary>
/// Base of components that turn the engine's callbacks on their node into messages. The filter is the node's place in the scene:
/// "./OkButton" below a dialog that has its own dispatcher, "TownMenuCanvas/Back" elsewhere.
/// </summary>
/// <remarks>All assistants of one kind share a message object: read it during the dispatch and don't keep it.</remarks>
public abstract class EngineAssistantBase : ScriptComponent
{
    static readonly StringBuilder buffer = new();

    /// <summary>The only object that receives the messages sent by <see cref="Deliver"/>.</summary>
    [RunTimeOnly] public object? MessageReceiver;

    /// <summary>Whether <see cref="Deliver"/> sends to everybody when there is no receiver.</summary>
    public bool DispatchingAlways;

    /// <summary>The last part of the filter; the node's name when left empty. Must be set before the assistant starts.</summary>
    public string EventName = "";

    /// <summary>Whether the filter begins with the names of the <see cref="UIEventPrefix"/> nodes above.</summary>
    public bool UseHierarchyPrefix = true;
    public bool DebugLog;

    public NodeForwarder NodeForwarder { get; } = new();
    public string MessageFilter { get; private set; } = "";

    public abstract class UIMessageBase : MessageBase
    {
        /// <summary>The node that the message is about.</summary>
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

    /// <summary>Sets the receiver of the first assistant of this kind on the node; false when there is none.</summary>
    public static bool SetReceiver<T>(Component component, object? receiver) where T : EngineAssistantBase
    {
        if (component.GetComponent<T>() is not { } assistant) return false;
        assistant.MessageReceiver = receiver;
        return true;
    }

    /// <summary>Builds the message filter for the node's present place. Works even if the node was never awake, as in a template.</summary>
    public string BuildMessageFilter()
    {
        if (!NodeForwarder.IsInitialized) NodeForwarder.Setup(this);
        buffer.Clear();
        var target = NodeForwarder.GetTargetNode(useCached: true);
        if (target != null) buffer.Append(HandlerAttribute.LOCAL_PATH_START);
        if (UseHierarchyPrefix) AppendPrefixes(this, target);
        return buffer.Append(EventName.Length > 0 ? EventName : Node.Name).ToString();
    }

    /// <summary>For debugging: logs the filter that the assistant would get at its node's present place.</summary>
    public void PrintMessageFilter()
    {
        NodeForwarder.Setup(this);
        EngineConsole.Info($"MessageFilter: {BuildMessageFilter()}\nFullPath: {Transform.GetFullName()}");
    }

    /// <summary>How many handlers listen to exactly this control. If none, it does nothing: perhaps its filter is misspelt.</summary>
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

    /// <summary>Called when the node returns to its template pool.</summary>
    protected virtual void OnDespawn() => MessageReceiver = null;

    /// <summary>Sends a message to everybody, even when there is a receiver.</summary>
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

    /// <summary>Sends to the receiver, else to everybody if <see cref="DispatchingAlways"/>, else to nobody. False when unheard.</summary>
    protected bool Deliver(MessageBase msg)
    {
        if (DebugLog) EngineConsole.Info($"{GetType()} dispatched: {msg.GetType()} / {MessageFilter}");
        return (MessageReceiver != null || DispatchingAlways) && NodeForwarder.Dispatch(MessageReceiver, msg, MessageFilter);
    }

    /// <summary>Appends the prefixes of all nodes above, starting with the outermost.</summary>
    static void AppendPrefixes(Component from, Transform? target)
    {
        if (from.FindUpward<UIEventPrefix>(target) is not { } prefix) return;
        AppendPrefixes(prefix, target);
        buffer.Append(prefix.Prefix).Append('/');
    }
}
