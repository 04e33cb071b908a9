using System.Reflection;

namespace Quorin;

/// <summary>
/// Chooses among an object's or a class's methods of one name by the argument types that the call names. They must be the
/// method's own: no base class, interface or conversion counts. Once set up, any thread may call.
/// </summary>
public abstract class GenericDispatcherBase
{
    readonly Dictionary<(Type, Type, Type?), Delegate> argsToDg = [];

    public string MethodName { get; private set; } = "";
    public Type RetType { get; private set; } = typeof(void);

    public bool IsHandlerExist(Type arg1Type, Type arg2Type, Type? arg3Type = null) => argsToDg.ContainsKey((arg1Type, arg2Type, arg3Type));

    /// <param name="context">An object for its methods, a type for its static ones.</param>
    /// <param name="delegateDefinition">The generic delegate that takes the argument types and, if there is one, the result.</param>
    /// <param name="outIndex">Position of the argument that comes back; none: -1.</param>
    protected void Setup(string methodName, object context, Type retType, Type delegateDefinition, int argCount, int outIndex)
    {
        (MethodName, RetType) = (methodName, retType);
        argsToDg.Clear();
        var target = context is Type ? null : context;
        foreach (var method in (context as Type ?? context.GetType()).GetMethods(Reflection.ALL_BIND))
        {
            var parameters = method.GetParameters();
            if (method.Name != methodName || method.ReturnType != retType || method.IsStatic != (target == null)) continue;
            if (method.IsGenericMethodDefinition || parameters.Length != argCount || !IsFitting(parameters, outIndex)) continue;
            Type[] args = [.. parameters.Select(parameter => parameter.IsOut ? parameter.ParameterType.GetElementType()! : parameter.ParameterType)];
            var delegateType = delegateDefinition.MakeGenericType(retType == typeof(void) ? args : [.. args, retType]);
            argsToDg.Add((args[0], args[1], args.ElementAtOrDefault(2)), method.CreateDelegate(delegateType, target));
        }
    }

    protected TDelegate? Find<TDelegate>(Type arg1Type, Type arg2Type, Type? arg3Type, bool throwOnNotFound) where TDelegate : Delegate
    {
        if (argsToDg.TryGetValue((arg1Type, arg2Type, arg3Type), out var handler)) return (TDelegate)handler;
        if (!throwOnNotFound) return null;
        var args = string.Join(", ", new[] { arg1Type, arg2Type, arg3Type }.OfType<Type>().Select(type => type.GetCodableName()));
        throw new MissingMethodException($"No proper method for: {RetType.GetCodableName()} {MethodName}({args})");
    }

    /// <summary>Spans and pointers can't be type arguments.</summary>
    static bool IsFitting(ParameterInfo[] parameters, int outIndex)
    {
        for (var i = 0; i < parameters.Length; i++)
            if (parameters[i].ParameterType is var type && (type.IsByRefLike || type.IsPointer || type.IsByRef != (i == outIndex)))
                return false;
        return true;
    }
}

/// <summary>Methods of two arguments without a result.</summary>
public sealed class GenericDispatcherArg2 : GenericDispatcherBase
{
    public GenericDispatcherArg2 Setup(string methodName, object context)
    {
        Setup(methodName, context, typeof(void), typeof(Action<,>), 2, -1);
        return this;
    }

    /// <summary>Without a method for these types it does nothing or throws.</summary>
    public void Dispatch<T1, T2>(T1 arg1, T2 arg2, bool throwOnNotFound = false) =>
        Find<Action<T1, T2>>(typeof(T1), typeof(T2), null, throwOnNotFound)?.Invoke(arg1, arg2);
}

public delegate TRet FuncOut2<in T1, T2, in T3, out TRet>(T1 arg1, out T2 arg2, T3 arg3);

/// <summary>Methods of three arguments, of which the second comes back, with a result.</summary>
public sealed class GenericDispatcherArg3Out2<TRet> : GenericDispatcherBase
{
    public GenericDispatcherArg3Out2<TRet> Setup(string methodName, object context)
    {
        Setup(methodName, context, typeof(TRet), typeof(FuncOut2<,,,>), 3, 1);
        return this;
    }

    /// <summary>Without a method for these types it gives defaults or throws.</summary>
    public TRet? Dispatch<T1, T2, T3>(T1 arg1, out T2? arg2, T3 arg3, bool throwOnNotFound = false)
    {
        if (Find<FuncOut2<T1, T2, T3, TRet>>(typeof(T1), typeof(T2), typeof(T3), throwOnNotFound) is { } handler) return handler(arg1, out arg2, arg3);
        arg2 = default;
        return default;
    }
}
