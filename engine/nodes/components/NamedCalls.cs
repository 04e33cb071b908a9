/*
 * Delivers a message, given as a method name, to a node's components and to the extra Listeners
 * that a component has. Send walks the receivers and Call invokes the method on each. What Find
 * returns, a failed search included, stays in targets by runtime type and name. An exception from
 * a called method goes to EngineConsole, so the remaining receivers still get the message.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Calls methods by their names, public or not, with one argument or none. Each method is looked up only once.</summary>
internal static class NamedCalls
{
    static readonly ConcurrentDictionary<(Type, string), Target?> targets = new();

    sealed record Target(MethodInvoker Method, Type? Argument);

    public static void Send(SceneNode node, string function, object? argument)
    {
        for (var i = 0; i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            Call(component, function, argument);
            if (component.Listeners is not { } listeners) continue;
            for (var k = 0; k < listeners.Count; k++) Call(listeners[k], function, argument);
        }
    }

    /// <summary>Calls a method of an object; false when it has none of that name, or the argument doesn't fit.</summary>
    public static bool Call(object receiver, string function, object? argument)
    {
        if (targets.GetOrAdd((receiver.GetType(), function), static key => Find(key.Item1, key.Item2)) is not { } target) return false;
        // A method without a parameter takes the call whatever the argument is; the argument is
        // then dropped.
        if (target.Argument is not null && !Fits(target.Argument, argument))
        {
            EngineConsole.Error($"{receiver.GetType().Name}.{function} takes {target.Argument.Name}, not {argument?.GetType().Name ?? "nothing"}");
            return false;
        }
        try
        {
            if (target.Argument is null) target.Method.Invoke(receiver);
            else target.Method.Invoke(receiver, argument);
        }
        catch (Exception exception)
        {
            EngineConsole.Exception(exception);
        }
        return true;
    }

    /// <summary>
    /// Null fits classes, interfaces and Nullable types. An int parameter refuses null and also a
    /// boxed float, since nothing is converted.
    /// </summary>
    static bool Fits(Type wanted, object? argument) => argument is null ? !wanted.IsValueType || Nullable.GetUnderlyingType(wanted) is not null : wanted.IsInstanceOfType(argument);

    static Target? Find(Type type, string function)
    {
        // Goes up level by level because reflection doesn't list a base class's private methods on
        // the derived type; the most derived match wins.
        for (var level = type; level is not null && level != typeof(object); level = level.BaseType)
            foreach (var method in level.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.Name == function && !method.ContainsGenericParameters && method.GetParameters() is { Length: < 2 } parameters)
                    return new(MethodInvoker.Create(method), parameters.FirstOrDefault()?.ParameterType);
        return null;
    }
}
