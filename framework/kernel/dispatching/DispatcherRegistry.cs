using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>Finds the handlers that each class declares. A class is inspected only once. Any thread may use this.</summary>
public static class DispatcherRegistry
{
    const BindingFlags DECLARED = BindingFlags.DeclaredOnly | BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Lock classLockObj = new();
    static readonly ConcurrentDictionary<Type, ClassInfo> classInfoes = [];
    static readonly ConcurrentDictionary<Type, Func<HandlerPool, IHandlerGroup>> groupCreators = [];
    static readonly ConditionalWeakTable<object, (HandlerInfo, Delegate)[]> boundHandlers = [];

    public static void Cleanup()
    {
        classInfoes.Clear();
        groupCreators.Clear();
        boundHandlers.Clear();
    }

    public static ClassInfo GetClassInfo(Type type)
    {
        if (classInfoes.TryGetValue(type, out var info)) return info;
        lock (classLockObj)
            return classInfoes.GetOrAdd(type, Inspect);
    }

    /// <summary>Returns a function that creates handler groups for a message class known only at run time.</summary>
    public static Func<HandlerPool, IHandlerGroup> GetHandlerGroupCreator(Type messageType) =>
        groupCreators.GetOrAdd(messageType, static type =>
            typeof(DispatcherRegistry).GetMethod(nameof(CreateGroup), BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(type).CreateDelegate<Func<HandlerPool, IHandlerGroup>>());

    /// <summary>The delegate type of a handler with this result and message; null when there are no such handlers.</summary>
    public static Type? DecideDelegateType(Type result, Type message)
    {
        if (result == typeof(void)) return typeof(Action<>).MakeGenericType(message);
        return result == typeof(bool) || result == typeof(IEnumerator) ? typeof(Func<,>).MakeGenericType(message, result) : null;
    }

    /// <param name="obj">Null for a static method.</param>
    public static Delegate CreateHandler(object? obj, HandlerInfo info) => info.MethodInfo.CreateDelegate(info.DgType, obj);

    /// <summary>Creates a delegate for a method; null when the method can't be a handler or does not belong to the object.</summary>
    public static Delegate? CreateHandler(object? obj, MethodInfo method) =>
        method.GetParameters() is [var message] && DecideDelegateType(method.ReturnType, message.ParameterType) is { } shape
            ? Delegate.CreateDelegate(shape, obj, method, throwOnBindFailure: false)
            : null;

    /// <summary>An object's handlers with their delegates, created only once: a pooled entity registers in each of its lives.</summary>
    internal static (HandlerInfo Info, Delegate Handler)[] GetBoundHandlers(object obj) =>
        GetClassInfo(obj.GetType()).Handlers.Count == 0 ? [] : boundHandlers.GetOrAdd(obj, Bind);

    static (HandlerInfo, Delegate)[] Bind(object obj) =>
        [.. GetClassInfo(obj.GetType()).Handlers.Select(info => (info, CreateHandler(obj, info)))];

    static IHandlerGroup CreateGroup<T>(HandlerPool pool) where T : MessageCore => new HandlerGroup<T>(pool);

    /// <summary>Finds the handlers of a class: first those of its base that it does not override, then its own.</summary>
    static ClassInfo Inspect(Type type)
    {
        var parent = type.BaseType == null || type.BaseType == typeof(object) ? null : GetClassInfo(type.BaseType);
        List<HandlerInfo> handlers = [.. parent?.Handlers ?? []];
        List<HandlerInfo> staticHandlers = [.. parent?.StaticHandlers ?? []];

        // Reflection guarantees no order, but handlers of equal priority run in the order of registration.
        foreach (var method in type.GetMethods(DECLARED).OrderBy(method => method.MetadataToken))
        {
            if (method.GetAttribute<HandlerAttribute>(true) is not { } attribute || method.HasAttribute<FSMAttribute>(true)) continue;
            if (InspectHandler(method, attribute) is not { } info) continue;
            if (method.IsStatic)
            {
                staticHandlers.Add(info);
                continue;
            }
            if (method.IsVirtual)
                handlers.RemoveAll(inherited => inherited.MethodInfo.GetBaseDefinition() == method.GetBaseDefinition());
            handlers.Add(info);
        }
        return new ClassInfo(type, handlers, staticHandlers);
    }

    static HandlerInfo? InspectHandler(MethodInfo method, HandlerAttribute attribute)
    {
        var parameters = method.GetParameters();
        if (parameters.Length != 1) return Refuse("Dispatcher.ParseMessageType(): Only 1 Parameter Required: ", method);
        var message = parameters[0].ParameterType;
        if (!message.IsSubclassOf(typeof(MessageCore)))
            return Refuse("Dispatcher.ParseMessageType(): All Messages should be inherited from MessageCore: ", method);
        if (attribute.Desc.Kind != DispatchKind.Dispatch && !message.IsSubclassOf(typeof(RequestBase)))
            return Refuse("Dispatcher.ParseMessageType(): Request/Reply requires RequestBase type: ", method);

        var result = method.ReturnType;
        if (DecideDelegateType(result, message) is not { } delegateType)
        {
            if (typeof(IEnumerable).IsAssignableFrom(result)) EngineConsole.Error("Fix return type from IEnumerable to IEnumerator.");
            return Refuse("DispatcherRegistry.InspectHandler(): Invalid return type: ", method);
        }
        if (message.IsSubclassOf(typeof(QueryBase)) && result != typeof(bool))
            return Refuse("DispatcherRegistry.InspectHandler(): Query Handler should be return bool: ", method);
        if (attribute.Desc.Scheme is not (ChoreScheme.MultipleManaged or ChoreScheme.Thread) && result != typeof(IEnumerator))
            EngineConsole.Warning("DispatcherRegistry.InspectHandler(): ChoreScheme assigned to Non-Chore handler: " + method.DumpString());
        return new HandlerInfo(method, message, attribute, delegateType);
    }

    static HandlerInfo? Refuse(string reason, MethodInfo method)
    {
        EngineConsole.Error(reason + method.DumpString());
        return null;
    }

    public sealed record ClassInfo(Type Type, List<HandlerInfo> Handlers, List<HandlerInfo> StaticHandlers)
    {
        public Type? ParentType => Type.BaseType;
    }

    public sealed record HandlerInfo(MethodInfo MethodInfo, Type MessageType, HandlerAttribute Attribute, Type DgType);
}
