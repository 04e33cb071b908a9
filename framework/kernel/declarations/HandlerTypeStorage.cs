using System.Collections;

namespace Quorin;

/// <summary>The delegate types of the three kinds of handlers, for message classes known only at run time. Main thread only.</summary>
public static class HandlerTypeStorage
{
    static readonly Dictionary<Type, (Type? Plain, Type? Chain, Type? Chore)> shapes = [];

    public static void Prepare<T>() where T : MessageCore =>
        shapes[typeof(T)] = (typeof(Action<T>), typeof(Func<T, bool>), typeof(Func<T, IEnumerator>));

    /// <summary>The delegate type of an ordinary handler; null for a message class that was not prepared.</summary>
    public static Type? GetHandlerType(Type message) => shapes.GetOrDefault(message).Plain;
    public static Type? GetChainHandlerType(Type message) => shapes.GetOrDefault(message).Chain;
    public static Type? GetChoreHandlerType(Type message) => shapes.GetOrDefault(message).Chore;
}
