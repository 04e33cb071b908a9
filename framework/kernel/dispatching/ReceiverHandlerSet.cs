using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>An object's own handlers of one message class, by filter; few, so a list does.</summary>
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

    /// <summary>Of two handlers with one filter the earlier is reached, of two without a filter the later.</summary>
    public void Add(HandlerBase handler, object? filter)
    {
        if (Find(filter, handler.Desc.Kind) != null && !IsClosure(handler.DelegateInfo.Target!))
            EngineConsole.Error("HandlerGroup.AddToReceiverHandlerSet(): Handler duplicated: " + handler.DelegateInfo + " / " + (filter ?? "(null)"));
        if (filter == null) handlers.Insert(0, (filter, handler));
        else handlers.Add((filter, handler));
    }

    /// <summary>Lambdas may share one; nobody sends a message to it.</summary>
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
