using System.Reflection;

namespace Quorin;

/// <summary>
/// Chooses among an object's or a class's methods by the argument types that the call names. Arguments, outputs and result must
/// be the method's own: no base class, interface or conversion counts. Once set up, any thread may call.
/// </summary>
public abstract class GenericDispatcherBase
{
    // The type of a delegate says all that a call has to match besides the name.
    readonly Dictionary<(string Name, Type DgType), Delegate> handlers = [];

    public Type? ContextType { get; private set; }

    /// <summary>None when static methods are called.</summary>
    public object? Context { get; private set; }

    public bool IsInitialized => ContextType != null;

    /// <param name="context">An object for its methods, a type for its static ones.</param>
    /// <param name="methodName">None: the methods of all names.</param>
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

    /// <param name="argTypes">An output as a reference to its type.</param>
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
