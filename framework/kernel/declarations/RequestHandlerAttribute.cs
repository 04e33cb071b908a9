namespace Quorin;

/// <summary>Marks a method that handles a class of requests. It has to reply, at once or later.</summary>
public class RequestHandlerAttribute : HandlerAttribute
{
    const int PRIORITY = (int)HandlerPriority.Default;

    public RequestHandlerAttribute(object? filter = null) : this(filter, PRIORITY) { }

    public RequestHandlerAttribute(object? filter, int priority, ChoreScheme scheme = ChoreScheme.Default, bool debug = false)
        : base(filter, DispatchKind.Request, priority, scheme, debug) { }

    public RequestHandlerAttribute(object? filter, HandlerPriority priority, ChoreScheme scheme = ChoreScheme.Default) : this(filter, (int)priority, scheme) { }
    public RequestHandlerAttribute(object? filter, ChoreScheme scheme) : this(filter, PRIORITY, scheme) { }
    public RequestHandlerAttribute(HandlerPriority priority, ChoreScheme scheme = ChoreScheme.Default) : this(null, (int)priority, scheme) { }
    public RequestHandlerAttribute(int priority, ChoreScheme scheme = ChoreScheme.Default) : this(null, priority, scheme) { }
    public RequestHandlerAttribute(ChoreScheme scheme) : this(null, PRIORITY, scheme) { }
}
