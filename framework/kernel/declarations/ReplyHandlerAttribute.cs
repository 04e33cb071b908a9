namespace Quorin;

/// <summary>Marks a method that receives the replies to a class of requests.</summary>
public class ReplyHandlerAttribute : HandlerAttribute
{
    const int PRIORITY = (int)HandlerPriority.Default;

    public ReplyHandlerAttribute(object? filter = null) : this(filter, PRIORITY) { }

    public ReplyHandlerAttribute(object? filter, int priority, ChoreScheme scheme = ChoreScheme.Default, bool debug = false)
        : base(filter, DispatchKind.Reply, priority, scheme, debug) { }

    public ReplyHandlerAttribute(object? filter, HandlerPriority priority, ChoreScheme scheme = ChoreScheme.Default) : this(filter, (int)priority, scheme) { }
    public ReplyHandlerAttribute(object? filter, ChoreScheme scheme) : this(filter, PRIORITY, scheme) { }
    public ReplyHandlerAttribute(HandlerPriority priority, ChoreScheme scheme = ChoreScheme.Default) : this(null, (int)priority, scheme) { }
    public ReplyHandlerAttribute(int priority, ChoreScheme scheme = ChoreScheme.Default) : this(null, priority, scheme) { }
    public ReplyHandlerAttribute(ChoreScheme scheme) : this(null, PRIORITY, scheme) { }
}
