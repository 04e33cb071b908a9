namespace Quorin;

/// <summary>A question that handlers answer in place: they fill the query's fields, and the first to return true ends it.</summary>
public abstract class QueryBase : MessageCore
{
    /// <summary>True when somebody answered.</summary>
    public bool Query(object? filter = null) => Dispatcher.Query(null, this, filter);

    public bool QueryTo(object receiver, object? filter = null) => Dispatcher.Query(receiver, this, filter);
}
