using System.Runtime.InteropServices;

namespace Quorin;

/// <summary>
/// The handlers of one message class, ordered by priority, then by registration. Handlers may come and go while a dispatch is running: a
/// new one takes part from the next dispatch on, and a removed one receives nothing more.
/// </summary>
public sealed class HandlerGroup<T>(HandlerPool pool) : IHandlerGroup where T : MessageCore
{
    readonly Dictionary<object, List<HandlerBase>> filterToHandlers = [];
    readonly Dictionary<object, ReceiverHandlerSet> receiverToHandlerSet = new(ReferenceEqualityComparer.Instance);
    List<HandlerBase> generalHandlers = [];

    // Lists that running dispatches go through. Such a list is never changed: a copy takes its place.
    readonly List<List<HandlerBase>> walkedLists = [];

    // Removed during a dispatch. They can be reused only when the outermost dispatch has ended.
    readonly List<HandlerBase> removedHandlers = [];
    readonly List<List<HandlerBase>> removedLists = [];
    int handlingCount;

    public Type Type => typeof(T);

    public bool Handle(object? receiver, MessageCore msg, out bool isHandled)
    {
        var walkedByOthers = walkedLists.Count;
        handlingCount++;
        try
        {
            return receiver == null ? HandleAll(msg, out isHandled) : HandleReceiver(receiver, msg, out isHandled);
        }
        finally
        {
            while (walkedLists.Count > walkedByOthers) walkedLists.RemoveAt(walkedLists.Count - 1);
            handlingCount--;
            FreeRemoved();
        }
    }

    public bool Register(Delegate handler, DelegateInfo info, object? filter, HandlerDesc desc)
    {
        var added = pool.Spawn<T>(handler, info, desc);
        if (added == null)
        {
            EngineConsole.Error("HandlerGroup.Register(): Handler signature invalid: " + handler.GetType().GetCodableName());
            return false;
        }
        var list = ListToChange(filter);
        var index = list.Count;
        while (index > 0 && list[index - 1].Desc.Priority > desc.Priority) index--;
        list.Insert(index, added);
        if (IsAddressable(added)) AddToReceiver(added, filter);
        return true;
    }

    public bool IsRegistered(DelegateInfo info, object? filter, HandlerDesc desc) => Find(info, filter, desc) != null;

    public bool Unregister(DelegateInfo info, object? filter, HandlerDesc desc)
    {
        if (Find(info, filter, desc) is not { } handler) return false;
        Remove(handler, filter);
        FreeRemoved();
        return true;
    }

    public bool UnregisterAllByFilter(object? filter)
    {
        if (FindList(filter) is not { Count: > 0 }) return false;
        while (FindList(filter) is [.., var last]) Remove(last, filter);
        FreeRemoved();
        return true;
    }

    public void GetFilters(List<object> filters)
    {
        filters.Clear();
        filters.AddRange(filterToHandlers.Keys);
    }

    public IReadOnlyList<HandlerBase> GetHandlerList(object? filter) => (IReadOnlyList<HandlerBase>?)FindList(filter) ?? [];

    /// <summary>Runs the handlers with the message's filter and those without one, by priority; if equal, the former first.</summary>
    bool HandleAll(MessageCore msg, out bool isHandled)
    {
        isHandled = false;
        var kind = msg.FlagKind;
        var filter = msg.Filter;
        var filtered = Walk(filter == null ? null : FindList(filter));
        var general = Walk(generalHandlers);

        while (filtered.Length + general.Length > 0)
        {
            var isFiltered = general.IsEmpty || (!filtered.IsEmpty && filtered[0].Desc.Priority <= general[0].Desc.Priority);
            var handler = isFiltered ? filtered[0] : general[0];
            if (isFiltered) filtered = filtered[1..];
            else general = general[1..];

            if (handler.WillBeUnregistered || handler.Desc.Kind != kind) continue;
            isHandled = true;
            if (handler.Desc.Once) Remove(handler, isFiltered ? filter : null);
            if (Run(handler, msg)) return true;
        }
        return false;
    }

    ReadOnlySpan<HandlerBase> Walk(List<HandlerBase>? list)
    {
        if (list is not { Count: > 0 }) return [];
        walkedLists.Add(list);
        return CollectionsMarshal.AsSpan(list);
    }

    /// <summary>Runs the receiver's handler for the message's filter, then its handler without filter.</summary>
    bool HandleReceiver(object receiver, MessageCore msg, out bool isHandled)
    {
        isHandled = false;
        var kind = msg.FlagKind;
        if (!receiverToHandlerSet.TryGetValue(receiver, out var own)) return false;

        // Look up both first: the first handler may clean up the receiver, and its set is then reused for another object.
        var filtered = msg.Filter == null ? null : own.Find(msg.Filter, kind);
        var general = own.Find(null, kind);
        isHandled = filtered != null || general != null;
        if (filtered != null && Run(filtered, msg)) return true;
        return general is { WillBeUnregistered: false } && Run(general, msg);
    }

    /// <summary>Runs a handler. If it throws, the other handlers still get the message.</summary>
    static bool Run(HandlerBase handler, MessageCore msg)
    {
        msg.FlagHandled = true;
        try
        {
            return handler.Handle(msg);
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
            (msg as RequestBase)?.ReplyUnlessReplied();
            return false;
        }
    }

    HandlerBase? Find(DelegateInfo info, object? filter, HandlerDesc desc)
    {
        foreach (var handler in CollectionsMarshal.AsSpan(FindList(filter)))
            if (handler.Matches(info, desc))
                return handler;
        return null;
    }

    void Remove(HandlerBase handler, object? filter)
    {
        var list = ListToChange(filter);
        list.Remove(handler);
        if (filter != null && list.Count == 0)
        {
            filterToHandlers.Remove(filter);
            pool.Despawn(list);
        }
        if (IsAddressable(handler)) RemoveFromReceiver(handler);
        handler.WillBeUnregistered = true;
        removedHandlers.Add(handler);
    }

    /// <summary>Returns removed handlers to the pool. This may cancel chores, which dispatch again, so it counts as a dispatch.</summary>
    void FreeRemoved()
    {
        if (handlingCount > 0 || removedHandlers.Count + removedLists.Count == 0) return;
        handlingCount++;
        for (var i = 0; i < removedHandlers.Count; i++)
            Guard.Run((pool, handler: removedHandlers[i]), static removed => removed.pool.Despawn(removed.handler));
        removedHandlers.Clear();
        foreach (var list in removedLists) pool.Despawn(list);
        removedLists.Clear();
        handlingCount--;
    }

    List<HandlerBase>? FindList(object? filter) => filter == null ? generalHandlers : filterToHandlers.GetValueOrDefault(filter);

    /// <summary>The filter's handlers in a list that may be changed: a new one if there was none or a dispatch is using it.</summary>
    List<HandlerBase> ListToChange(object? filter)
    {
        var present = FindList(filter);
        if (present != null && !walkedLists.Contains(present)) return present;

        var list = pool.SpawnList();
        if (present != null)
        {
            list.AddRange(present);
            removedLists.Add(present);
        }
        if (filter == null) generalHandlers = list;
        else filterToHandlers[filter] = list;
        return list;
    }

    /// <summary>Whether the handler also gets messages that are sent only to its object.</summary>
    static bool IsAddressable(HandlerBase handler) => handler.DelegateInfo.Target != null && !handler.Desc.Once;

    void AddToReceiver(HandlerBase handler, object? filter)
    {
        var receiver = handler.DelegateInfo.Target!;
        if (!receiverToHandlerSet.TryGetValue(receiver, out var own))
            receiverToHandlerSet[receiver] = own = pool.SpawnGeneric<ReceiverHandlerSet>();
        own.Add(handler, filter);
    }

    void RemoveFromReceiver(HandlerBase handler)
    {
        var receiver = handler.DelegateInfo.Target!;
        if (!receiverToHandlerSet.TryGetValue(receiver, out var own)) return;
        own.Remove(handler);
        if (own.Count > 0) return;
        receiverToHandlerSet.Remove(receiver);
        pool.DespawnGeneric(own);
    }
}
