using System.Collections;
using System.Reflection;

namespace Quorin;

public sealed partial class Dispatcher
{
    const int PRIORITY = (int)HandlerPriority.Default;

    /// <summary>Registers a delegate that takes the message and returns nothing, a bool or an iterator.</summary>
    public bool Register(Type type, Delegate handler, object? filter, HandlerDesc desc) =>
        GetGroup(type).Register(handler, new DelegateInfo(handler), filter, desc);

    public bool Register(Type type, Delegate handler, object? filter = null, int priority = PRIORITY, ChoreScheme scheme = ChoreScheme.Default,
        DispatchKind kind = DispatchKind.Dispatch, bool once = false) =>
        Register(type, handler, filter, HandlerDesc.From(priority, scheme, kind, once));

    /// <summary>Registers a method found by reflection; false when it can't be a handler.</summary>
    public bool Register(object? obj, MethodInfo method, object? filter = null, int priority = PRIORITY, ChoreScheme scheme = ChoreScheme.Default,
        DispatchKind kind = DispatchKind.Dispatch, bool once = false) =>
        DispatcherRegistry.CreateHandler(obj, method) is { } handler
        && GetGroup(MessageTypeOf(method)!).Register(handler, new DelegateInfo(obj, method), filter, HandlerDesc.From(priority, scheme, kind, once));

    public bool RegisterHandler<T>(Action<T> handler, object? filter = null, int priority = PRIORITY, DispatchKind kind = DispatchKind.Dispatch, bool once = false)
        where T : MessageCore => Register(typeof(T), handler, filter, HandlerDesc.From(priority, kind: kind, once: once));

    public bool RegisterHandler<T>(Action<T> handler, object? filter, HandlerDesc desc) where T : MessageCore => Register(typeof(T), handler, filter, desc);

    public bool RegisterChainHandler<T>(Func<T, bool> handler, object? filter = null, int priority = PRIORITY, DispatchKind kind = DispatchKind.Dispatch, bool once = false)
        where T : MessageCore => Register(typeof(T), handler, filter, HandlerDesc.From(priority, kind: kind, once: once));

    public bool RegisterChainHandler<T>(Func<T, bool> handler, object? filter, HandlerDesc desc) where T : MessageCore => Register(typeof(T), handler, filter, desc);

    public bool RegisterChoreHandler<T>(Func<T, IEnumerator> handler, object? filter = null, int priority = PRIORITY, ChoreScheme scheme = ChoreScheme.Default,
        DispatchKind kind = DispatchKind.Dispatch, bool once = false) where T : MessageCore =>
        Register(typeof(T), handler, filter, HandlerDesc.From(priority, scheme, kind, once));

    public bool RegisterChoreHandler<T>(Func<T, IEnumerator> handler, object? filter, HandlerDesc desc) where T : MessageCore =>
        Register(typeof(T), handler, filter, desc);

    /// <summary>Unregisters the handler with the same object and method, and the same filter, priority, scheme and kind.</summary>
    public bool Unregister(Type type, Delegate handler, object? filter, HandlerDesc desc) => Unregister(type, new DelegateInfo(handler), filter, desc);

    public bool Unregister(Type type, Delegate handler, object? filter = null, int priority = PRIORITY, ChoreScheme scheme = ChoreScheme.Default,
        DispatchKind kind = DispatchKind.Dispatch) =>
        Unregister(type, handler, filter, HandlerDesc.From(priority, scheme, kind));

    public bool Unregister(object? obj, MethodInfo method, object? filter = null, int priority = PRIORITY, ChoreScheme scheme = ChoreScheme.Default,
        DispatchKind kind = DispatchKind.Dispatch) =>
        MessageTypeOf(method) is { } message && Unregister(message, new DelegateInfo(obj, method), filter, HandlerDesc.From(priority, scheme, kind));

    public bool UnregisterHandler<T>(Action<T> handler, object? filter = null, int priority = PRIORITY, DispatchKind kind = DispatchKind.Dispatch)
        where T : MessageCore => Unregister(typeof(T), handler, filter, HandlerDesc.From(priority, kind: kind));

    public bool UnregisterHandler<T>(Action<T> handler, object? filter, HandlerDesc desc) where T : MessageCore => Unregister(typeof(T), handler, filter, desc);

    public bool UnregisterChainHandler<T>(Func<T, bool> handler, object? filter = null, int priority = PRIORITY, DispatchKind kind = DispatchKind.Dispatch)
        where T : MessageCore => Unregister(typeof(T), handler, filter, HandlerDesc.From(priority, kind: kind));

    public bool UnregisterChainHandler<T>(Func<T, bool> handler, object? filter, HandlerDesc desc) where T : MessageCore => Unregister(typeof(T), handler, filter, desc);

    public bool UnregisterChoreHandler<T>(Func<T, IEnumerator> handler, object? filter = null, int priority = PRIORITY, ChoreScheme scheme = ChoreScheme.Default,
        DispatchKind kind = DispatchKind.Dispatch) where T : MessageCore => Unregister(typeof(T), handler, filter, HandlerDesc.From(priority, scheme, kind));

    public bool UnregisterChoreHandler<T>(Func<T, IEnumerator> handler, object? filter, HandlerDesc desc) where T : MessageCore =>
        Unregister(typeof(T), handler, filter, desc);

    public bool IsRegistered(Type type, Delegate handler, object? filter, HandlerDesc desc) => IsRegistered(type, new DelegateInfo(handler), filter, desc);

    /// <summary>Registers the handlers that an object's class declares: either the local ones or all others.</summary>
    public void RegisterMethods(object obj, object? overrideFilter = null, bool isLocal = false)
    {
        foreach (var (info, handler) in DispatcherRegistry.GetBoundHandlers(obj))
            if (info.Attribute.Local == isLocal)
                RegisterMethod(obj, info, handler, info.Attribute.FilterFor(obj, overrideFilter));
    }

    /// <summary>Registers the static handlers of a class, except for those that are registered already.</summary>
    public void RegisterMethods(Type type, object? overrideFilter = null, bool isLocal = false)
    {
        foreach (var info in DispatcherRegistry.GetClassInfo(type).StaticHandlers)
        {
            if (info.Attribute.Local != isLocal) continue;
            var filter = info.Attribute.FilterFor(type, overrideFilter);
            if (!IsRegistered(info.MessageType, new DelegateInfo(null, info.MethodInfo), filter, info.Attribute.Desc))
                RegisterMethod(null, info, DispatcherRegistry.CreateHandler(null, info), filter);
        }
    }

    public void RegisterMethods<T>(object? overrideFilter = null, bool isLocal = false) => RegisterMethods(typeof(T), overrideFilter, isLocal);

    /// <summary>Unregisters the handlers that an object's class declares, and the reply handlers of its open requests.</summary>
    public void UnregisterMethods(object obj, object? overrideFilter = null, bool isLocal = false)
    {
        foreach (var info in DispatcherRegistry.GetClassInfo(obj.GetType()).Handlers)
            if (info.Attribute.Local == isLocal)
                UnregisterMethod(obj, info, info.Attribute.FilterFor(obj, overrideFilter));
        WithdrawReplyHandlers(obj);
    }

    public void UnregisterMethods(Type type, object? overrideFilter = null, bool isLocal = false)
    {
        foreach (var info in DispatcherRegistry.GetClassInfo(type).StaticHandlers)
            if (info.Attribute.Local == isLocal)
                UnregisterMethod(null, info, info.Attribute.FilterFor(type, overrideFilter));
    }

    public void UnregisterMethods<T>(object? overrideFilter = null, bool isLocal = false) => UnregisterMethods(typeof(T), overrideFilter, isLocal);

    void RegisterMethod(object? obj, DispatcherRegistry.HandlerInfo info, Delegate handler, object? filter)
    {
        if (GetGroup(info.MessageType).Register(handler, new DelegateInfo(obj, info.MethodInfo), filter, info.Attribute.Desc))
            DebugPrintRegistration(info);
        else
            EngineConsole.Error("Dispatcher.RegisterMethods(): Register Failed: " + info.MethodInfo.DumpString());
    }

    void UnregisterMethod(object? obj, DispatcherRegistry.HandlerInfo info, object? filter)
    {
        if (!Unregister(info.MessageType, new DelegateInfo(obj, info.MethodInfo), filter, info.Attribute.Desc))
            EngineConsole.Error("Dispatcher.UnregisterMethods(): Unregister Failed: " + info.MethodInfo.DumpString());
    }

    bool IsRegistered(Type type, DelegateInfo info, object? filter, HandlerDesc desc) =>
        TypeToGroup.TryGetValue(type, out var group) && group.IsRegistered(info, filter, desc);

    bool Unregister(Type type, DelegateInfo info, object? filter, HandlerDesc desc) =>
        TypeToGroup.TryGetValue(type, out var group) && group.Unregister(info, filter, desc);

    static Type? MessageTypeOf(MethodInfo method) => method.GetParameters() is [var message] ? message.ParameterType : null;
}
