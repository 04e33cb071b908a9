using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>The handlers that one object has for one message class. There are only a few, so a list is enough.</summary>
sealed class ReceiverHandlerSet
{
    readonly List<(object? Filter, HandlerBase Handler)> handlers = new(1);

    public int Count => handlers.Count;

    public HandlerBase? Find(object? filter, DispatchKind kind)
    {
        foreach (var (ownFilter, handler) in handlers)
            if (handler.Desc.Kind == kind && Equals(ownFilter, filter))
                return handler;
        return null;
    }

    /// <summary>Adds a handler. If two have the same filter, the earlier one is used; if two have none, the later one.</summary>
    public void Add(HandlerBase handler, object? filter)
    {
        if (Find(filter, handler.Desc.Kind) != null && !IsClosure(handler.DelegateInfo.Target!))
            EngineConsole.Error("HandlerGroup.AddToReceiverHandlerSet(): Handler duplicated: " + handler.DelegateInfo + " / " + (filter ?? "(null)"));
        if (filter == null) handlers.Insert(0, (filter, handler));
        else handlers.Add((filter, handler));
    }

    /// <summary>Whether the object is a closure, which several lambdas may share. Nobody sends messages to one.</summary>
    static bool IsClosure(object receiver) => receiver.GetType().IsDefined(typeof(CompilerGeneratedAttribute), false);

    public void Remove(HandlerBase handler)
    {
        for (var i = 0; i < handlers.Count; i++)
            if (ReferenceEquals(handlers[i].Handler, handler))
            {
                handlers.RemoveAt(i);
                return;
            }
    }
}
