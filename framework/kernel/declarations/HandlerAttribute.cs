namespace Quorin;

/// <summary>
/// Marks a method that handles messages of its parameter's class. If it returns nothing, it is an ordinary handler; if it returns a bool,
/// true ends the dispatch; if it is an iterator, each message starts a chore.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public class HandlerAttribute : Attribute
{
    /// <summary>What a filter begins with when it is a path below the owner's node.</summary>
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

    /// <summary>Whether only the node's dispatcher calls the handler. A filter with "./" implies this; without a filter, set it.</summary>
    public bool Local { get; set; }

    /// <summary>Whether the control that the method handles may be missing, as in a dialog without a share button.</summary>
    public bool IsOptional { get; set; }

    public HandlerDesc Desc { get; }

    /// <summary>The filter to register with, for this owner and the filter that is passed at its registration.</summary>
    internal object? FilterFor(object owner, object? overrideFilter) =>
        HasOverrideFilter ? overrideFilter : HasThisFilter ? owner : Filter;
}
