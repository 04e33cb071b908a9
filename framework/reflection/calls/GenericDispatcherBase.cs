using System.Reflection;

namespace Quorin;

/// <summary>
/// Base of classes that find a method of an object or a class by the types of a call. Arguments, outputs and result must have exactly the
/// types of the method: base classes, interfaces and conversions don't count. After the setup, any thread may call it.
/// </summary>
public abstract class GenericDispatcherBase
{
    // Besides the name, the delegate's type is all that a call has to match.
    readonly Dictionary<(string Name, Type DgType), Delegate> handlers = [];

    public Type? ContextType { get; private set; }

    /// <summary>The object whose methods are called; null for static methods.</summary>
    public object? Context { get; private set; }

    public bool IsInitialized => ContextType != null;

    /// <param name="context">An object to call its methods, or a type to call its static methods.</param>
    /// <param name="methodName">The name of the methods to find; null for all names.</param>
    protected void SetupContext(object context, string? methodName = null)
    {
        (ContextType, Context) = context is Type type ? (type, null) : (context.GetType(), context);
        handlers.Clear();
        foreach (var method in ContextType.GetMethods(Reflection.ALL_BIND))
        {
            if ((methodName != null && method.Name != methodName) || method.IsStatic != (Context == null) || !CanBind(method)) continue;
            var dgType = OutDelegate.TypeFor(method.GetParameterTypes(), method.ReturnType);
            handlers.TryAdd((method.Name, dgType), method.CreateDelegate(dgType, Context));
        }
    }

    /// <param name="argTypes">The types of the arguments; for an output, a reference to its type.</param>
    protected bool HasHandler(string methodName, Type retType, Type[] argTypes) => handlers.ContainsKey((methodName, OutDelegate.TypeFor(argTypes, retType)));

    protected TDelegate? Find<TDelegate>(string methodName, bool throwOnNotFound) where TDelegate : Delegate
    {
        if (handlers.TryGetValue((methodName, typeof(TDelegate)), out var handler)) return (TDelegate)handler;
        if (!throwOnNotFound) return null;
        var wanted = typeof(TDelegate).GetMethod(nameof(Action.Invoke))!;
        throw NoProperMethod(wanted.ReturnType, methodName, wanted.GetParameterTypes().Select(OutDelegate.Unref));
    }

    internal static MissingMethodException NoProperMethod(Type retType, string methodName, IEnumerable<Type> argTypes) =>
        new($"No proper method for: {retType.GetCodableName()} {methodName}({string.Join(", ", argTypes.Select(type => type.GetCodableName()))})");

    static bool CanBind(MethodInfo method) =>
        !method.IsGenericMethodDefinition && CanBeTypeArgument(method.ReturnType)
        && method.GetParameterTypes() is { Length: >= 1 and <= 3 } types && types.Select(OutDelegate.Unref).All(CanBeTypeArgument);

    static bool CanBeTypeArgument(Type type) => !(type.IsByRef || type.IsByRefLike || type.IsPointer || type.IsFunctionPointer);
}
