namespace Quorin;

/// <summary>All handlers of one message class in one dispatcher.</summary>
public interface IHandlerGroup
{
    Type Type { get; }

    /// <summary>Runs the handlers that match the message's kind and filter.</summary>
    /// <param name="receiver">The only object whose handlers get the message; null for all.</param>
    /// <param name="isHandled">Whether there was a handler for this kind of message.</param>
    /// <returns>True when a handler ended the dispatch.</returns>
    bool Handle(object? receiver, MessageCore msg, out bool isHandled);

    bool Register(Delegate handler, DelegateInfo info, object? filter, HandlerDesc desc);
    bool IsRegistered(DelegateInfo info, object? filter, HandlerDesc desc);
    bool Unregister(DelegateInfo info, object? filter, HandlerDesc desc);
    bool UnregisterAllByFilter(object? filter);

    void GetFilters(List<object> filters);

    /// <summary>The handlers for a filter in the order of their runs; null for those without one. Valid until the next change.</summary>
    IReadOnlyList<HandlerBase> GetHandlerList(object? filter);

    int GetHandlerCount(object? filter) => GetHandlerList(filter).Count;
}
