namespace Quorin;

/// <summary>
/// The handlers of a message class, ordered by priority, then by registration. Handlers come and go while a dispatch runs:
/// a new one receives every dispatch that begins later, a removed one nothing more.
/// </summary>
public sealed class HandlerGroup<T>(HandlerPool pool) : IHandlerGroup where T : MessageCore
{
    readonly HandlerList generalHandlers = new();
    readonly Dictionary<object, HandlerList> filterToHandlers = [];
    readonly Dictionary<object, ReceiverHandlerSet> receiverToHandlerSet = new(ReferenceEqualityComparer.Instance);

    // Taken out during a dispatch; kept from reuse until the outermost one has ended.
    readonly List<HandlerBase> removedHandlers = [];
    readonly List<HandlerList> removedLists = [];
    int handlingCount;
    int lastWalk;

    public Type Type => typeof(T);

    int WalkNumber => handlingCount > 0 ? lastWalk : 0;

    public bool Handle(object? receiver, MessageCore msg, out bool isHandled)
    {
        lastWalk++;
        handlingCount++;
        try
        {
            return receiver == null ? HandleAll(msg, out isHandled) : HandleReceiver(receiver, msg, out isHandled);
        }
        finally
        {
            EndHandling();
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
        FindOrAddList(filter).Add(added, WalkNumber);
        if (info.Target != null && !desc.Once) AddToReceiver(added, filter);
        return true;
    }

    public bool IsRegistered(DelegateInfo info, object? filter, HandlerDesc desc) => FindList(filter)?.IndexOf(info, desc) >= 0;

    public bool Unregister(DelegateInfo info, object? filter, HandlerDesc desc)
    {
        if (FindList(filter) is not { } list) return false;
        var index = list.IndexOf(info, desc);
        if (index < 0) return false;
        RemoveAt(list, index, filter);
        return true;
    }

    public bool UnregisterAllByFilter(object? filter)
    {
        if (FindList(filter) is not { Count: > 0 } list) return false;
        handlingCount++;
        for (var i = list.Count - 1; i >= 0; i--) RemoveAt(list, i, filter);
        EndHandling();
        return true;
    }

    public void GetFilters(List<object> filters)
    {
        filters.Clear();
        filters.AddRange(filterToHandlers.Keys);
    }

    public int GetHandlerCount(object? filter) => FindList(filter)?.Count ?? 0;

    /// <summary>Merges the general handlers with those of the message's filter, which go first on equal priority.</summary>
    bool HandleAll(MessageCore msg, out bool isHandled)
    {
        isHandled = false;
        var kind = msg.FlagKind;
        var filter = msg.Filter;
        var filteredList = filter == null ? null : filterToHandlers.GetValueOrDefault(filter);
        var filtered = filteredList == null ? [] : filteredList.Items.AsSpan(0, filteredList.Count);
        var general = generalHandlers.Items.AsSpan(0, generalHandlers.Count);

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

    /// <summary>The receiver's handler for the message's filter, then its general one.</summary>
    bool HandleReceiver(object receiver, MessageCore msg, out bool isHandled)
    {
        isHandled = false;
        var kind = msg.FlagKind;
        if (!receiverToHandlerSet.TryGetValue(receiver, out var own)) return false;
        if (msg.Filter is { } filter && own.Find(filter, kind) is { } filtered)
        {
            isHandled = true;
            if (Run(filtered, msg)) return true;
        }
        if (own.Find(null, kind) is not { } general) return false;
        isHandled = true;
        return Run(general, msg);
    }

    /// <summary>A handler that fails takes the message from nobody else.</summary>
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
            return false;
        }
    }

    void Remove(HandlerBase handler, object? filter)
    {
        if (FindList(filter) is { } list && list.IndexOf(handler) is >= 0 and var index) RemoveAt(list, index, filter);
    }

    void RemoveAt(HandlerList list, int index, object? filter)
    {
        var handler = list.Items[index];
        handler.WillBeUnregistered = true;
        if (handler.DelegateInfo.Target != null && !handler.Desc.Once) RemoveFromReceiver(handler);

        if (filter != null && list.Count == 1)
        {
            filterToHandlers.Remove(filter);
            removedLists.Add(list);
        }
        else
            list.RemoveAt(index, WalkNumber);

        removedHandlers.Add(handler);
        if (handlingCount > 0) return;
        handlingCount++;
        EndHandling();
    }

    void EndHandling()
    {
        if (handlingCount == 1 && removedHandlers.Count > 0) FreeRemoved();
        handlingCount--;
        if (handlingCount == 0) generalHandlers.EndWalk();
    }

    /// <summary>The clean-up of a handler cancels chores, which may dispatch and remove again: the group still counts as handling.</summary>
    void FreeRemoved()
    {
        for (var i = 0; i < removedHandlers.Count; i++)
        {
            try
            {
                pool.Despawn(removedHandlers[i]);
            }
            catch (Exception e)
            {
                EngineConsole.Exception(e);
            }
        }
        removedHandlers.Clear();
        foreach (var list in removedLists) pool.DespawnGeneric(list);
        removedLists.Clear();
    }

    HandlerList? FindList(object? filter) => filter == null ? generalHandlers : filterToHandlers.GetValueOrDefault(filter);

    HandlerList FindOrAddList(object? filter)
    {
        if (FindList(filter) is { } found) return found;
        var list = pool.SpawnGeneric<HandlerList>();
        list.Clear(WalkNumber);
        return filterToHandlers[filter!] = list;
    }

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
