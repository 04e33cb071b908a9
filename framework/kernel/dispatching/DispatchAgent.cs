namespace Quorin;

/// <summary>An object that is registered in a <see cref="DispatchAgency"/>, to which messages can be sent.</summary>
public interface IDispatchAgent
{
    /// <summary>Whether the object is still registered.</summary>
    bool IsValid { get; }

    /// <summary>The registered object; null when it is registered no more.</summary>
    object? Raw { get; }
    string? Name { get; }
    IdKey Id { get; }

    /// <summary>Whether the object has a handler for this message and filter.</summary>
    bool IsHandleable(MessageBase msg, object? filter = null);

    /// <summary>Calls the handler for the filter, then the one without filter. False when the object never handles this class.</summary>
    bool Dispatch(MessageBase msg, object? filter = null);
}

/// <summary>Calls an object's ordinary handlers of notifications, one for each class and filter. Priorities have no effect.</summary>
public sealed class DispatchAgent : IDispatchAgent, IDisposable
{
    readonly Dictionary<Type, HandlerGroup> groups = [];

    internal DispatchAgent(object raw, IdKey id, string? name)
    {
        Raw = raw;
        Id = id;
        Name = name;
        foreach (var (info, handler) in DispatcherRegistry.GetBoundHandlers(raw))
            if (info.Attribute.Desc is { Kind: DispatchKind.Dispatch, Scheme: not ChoreScheme.Thread } && info.MethodInfo.ReturnType == typeof(void))
                Add(info, handler);
    }

    public bool IsValid => Raw != null;
    public object? Raw { get; private set; }
    public string? Name { get; private set; }
    public IdKey Id { get; private set; }

    public bool IsHandleable(MessageBase msg, object? filter = null) =>
        groups.TryGetValue(msg.GetType(), out var group) && (group.GeneralHandler ?? group.Find(filter)) != null;

    public bool Dispatch(MessageBase msg, object? filter = null)
    {
        msg.Filter = filter;
        if (!groups.TryGetValue(msg.GetType(), out var group)) return false;
        group.Find(filter)?.Invoke(msg);
        group.GeneralHandler?.Invoke(msg);
        return true;
    }

    public void Dispose()
    {
        groups.Clear();
        Raw = Name = null;
        Id = IdKey.Invalid;
    }

    void Add(DispatcherRegistry.HandlerInfo info, Delegate handler)
    {
        var action = ArgCastedActionCreator.Create(info.MessageType);
        action.Setup(handler);
        var filter = info.Attribute.Filter is Filter ? null : info.Attribute.Filter;
        if (!groups.GetOrNew(info.MessageType).TryAdd(filter, action))
            EngineConsole.Error("DispatchAgent.Parse(): Handler duplicated: " + info.MethodInfo.DumpString());
    }

    sealed class HandlerGroup
    {
        public IArgCastedAction? GeneralHandler { get; private set; }
        Dictionary<object, IArgCastedAction> FilteredHandler { get; } = [];

        public IArgCastedAction? Find(object? filter) => filter == null ? null : FilteredHandler.GetValueOrDefault(filter);

        public bool TryAdd(object? filter, IArgCastedAction action) =>
            filter == null ? (GeneralHandler ??= action) == action : FilteredHandler.TryAdd(filter, action);
    }
}
