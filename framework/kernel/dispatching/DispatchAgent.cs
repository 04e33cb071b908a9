namespace Quorin;

/// <summary>The address of an object in a <see cref="DispatchAgency"/>.</summary>
public interface IDispatchAgent
{
    /// <summary>Still registered.</summary>
    bool IsValid { get; }

    /// <summary>The registered object.</summary>
    object? Raw { get; }
    string? Name { get; }
    IdKey Id { get; }

    /// <summary>A dispatch with that filter would reach a handler.</summary>
    bool IsHandleable(MessageBase msg, object? filter = null);

    /// <summary>Runs the handler for the filter, then the general one. True when the object handles the class at all.</summary>
    bool Dispatch(MessageBase msg, object? filter = null);
}

/// <summary>Takes only an object's plain handlers of notifications: one for each class and filter, without priorities.</summary>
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
