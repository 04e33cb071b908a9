namespace Quorin;

/// <summary>All handlers of one message class in one dispatcher.</summary>
public interface IHandlerGroup
{
    Type Type { get; }

    /// <summary>Runs the handlers that the message's kind and filter reach.</summary>
    /// <param name="receiver">Reaches only this object's own handlers; none: all.</param>
    /// <param name="isHandled">There was a handler of the kind.</param>
    /// <returns>True when a handler ended the dispatch.</returns>
    bool Handle(object? receiver, MessageCore msg, out bool isHandled);

    bool Register(Delegate handler, DelegateInfo info, object? filter, HandlerDesc desc);
    bool IsRegistered(DelegateInfo info, object? filter, HandlerDesc desc);
    bool Unregister(DelegateInfo info, object? filter, HandlerDesc desc);
    bool UnregisterAllByFilter(object? filter);

    void GetFilters(List<object> filters);

    /// <summary>The handlers of a filter in the order in which they run; no filter: the general ones. Good until the next change.</summary>
    IReadOnlyList<HandlerBase> GetHandlerList(object? filter);

    int GetHandlerCount(object? filter) => GetHandlerList(filter).Count;
}
