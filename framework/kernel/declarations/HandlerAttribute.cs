namespace Quorin;

/// <summary>
/// Declares a method as handler of the message class it takes. No result: an ordinary handler. A bool: true ends the
/// dispatch. An iterator: each message starts a chore.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public class HandlerAttribute : Attribute
{
    /// <summary>Filters that begin so are paths below the owner's node.</summary>
    public const string LOCAL_PATH_START = "./";

    const int PRIORITY = (int)HandlerPriority.Default;

    public HandlerAttribute(object? filter = null) : this(filter, PRIORITY) { }

    public HandlerAttribute(object? filter, int priority, ChoreScheme scheme = ChoreScheme.Default, bool debug = false)
        : this(filter, DispatchKind.Dispatch, priority, scheme, debug) { }

    public HandlerAttribute(object? filter, HandlerPriority priority, ChoreScheme scheme = ChoreScheme.Default) : this(filter, (int)priority, scheme) { }
    public HandlerAttribute(object? filter, ChoreScheme scheme) : this(filter, PRIORITY, scheme) { }
    public HandlerAttribute(HandlerPriority priority, ChoreScheme scheme = ChoreScheme.Default) : this(null, (int)priority, scheme) { }
    public HandlerAttribute(int priority, ChoreScheme scheme = ChoreScheme.Default) : this(null, priority, scheme) { }
    public HandlerAttribute(ChoreScheme scheme) : this(null, PRIORITY, scheme) { }

    public HandlerAttribute(object? filter, DispatchKind kind, int priority, ChoreScheme scheme, bool debug)
    {
        Filter = filter;
        HasThisFilter = Quorin.Filter.This.Equals(filter);
        HasOverrideFilter = Quorin.Filter.Override.Equals(filter);
        Local = filter is string path && path.StartsWith(LOCAL_PATH_START, StringComparison.Ordinal);
        Desc = HandlerDesc.From(priority, scheme, kind) with { Debug = debug };
    }

    public object? Filter { get; set; }
    public bool HasThisFilter { get; }
    public bool HasOverrideFilter { get; }

    /// <summary>Registered on the dispatcher of a node instead of the main one. Set it for a handler without a filter, such as one for every click of a dialog.</summary>
    public bool Local { get; set; }

    /// <summary>The content may do without the control that it listens to, as a dialog without a share button does.</summary>
    public bool IsOptional { get; set; }

    public HandlerDesc Desc { get; }

    /// <summary>The filter to register with for an owner and the filter its registration brings.</summary>
    internal object? FilterFor(object owner, object? overrideFilter) =>
        HasOverrideFilter ? overrideFilter : HasThisFilter ? owner : Filter;
}
