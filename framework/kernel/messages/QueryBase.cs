namespace Quorin;

/// <summary>A question that is answered during the dispatch: handlers fill its fields, and the first that returns true ends it.</summary>
public abstract class QueryBase : MessageCore
{
    /// <summary>Sends the query; true when somebody has answered.</summary>
    public bool Query(object? filter = null) => Dispatcher.Query(null, this, filter);

    public bool QueryTo(object receiver, object? filter = null) => Dispatcher.Query(receiver, this, filter);
}
