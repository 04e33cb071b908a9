namespace Quorin;

/// <summary>
/// Calls methods that all have the same name and shape. The name of the subclass tells the shape: the number of arguments, and which of
/// them are outputs. If no method fits the types of a call, it gives default values or, on request, throws.
/// </summary>
public abstract class GenericDispatcherShape<TSelf>(Type retType, params int[] outPositions) : GenericDispatcherBase
    where TSelf : GenericDispatcherShape<TSelf>
{
    public string MethodName { get; private set; } = "";
    public Type RetType => retType;

    /// <param name="context">An object to call its methods, or a type to call its static methods.</param>
    public TSelf Setup(string methodName, object context)
    {
        SetupContext(context, MethodName = methodName);
        return (TSelf)this;
    }

    /// <param name="argTypes">The types of the arguments; for an output, its plain type.</param>
    public bool IsHandlerExist(params Type[] argTypes) =>
        HasHandler(MethodName, retType, [.. argTypes.Select((type, i) => outPositions.Contains(i + 1) ? type.MakeByRefType() : type)]);
}

public sealed class GenericDispatcherArg1() : GenericDispatcherShape<GenericDispatcherArg1>(typeof(void))
{
    public void Dispatch<T1>(T1 arg1, bool throwOnNotFound = false) =>
        Find<Action<T1>>(MethodName, throwOnNotFound)?.Invoke(arg1);
}

public sealed class GenericDispatcherArg1Out1() : GenericDispatcherShape<GenericDispatcherArg1Out1>(typeof(void), 1)
{
    public void Dispatch<T1>(out T1? arg1, bool throwOnNotFound = false)
    {
        if (Find<ActionOut1<T1>>(MethodName, throwOnNotFound) is { } handler) handler(out arg1);
        else DefaultValue.Set(out arg1);
    }
}

public sealed class GenericDispatcherArg2() : GenericDispatcherShape<GenericDispatcherArg2>(typeof(void))
{
    public void Dispatch<T1, T2>(T1 arg1, T2 arg2, bool throwOnNotFound = false) =>
        Find<Action<T1, T2>>(MethodName, throwOnNotFound)?.Invoke(arg1, arg2);
}

public sealed class GenericDispatcherArg2Out1() : GenericDispatcherShape<GenericDispatcherArg2Out1>(typeof(void), 1)
{
    public void Dispatch<T1, T2>(out T1? arg1, T2 arg2, bool throwOnNotFound = false)
    {
        if (Find<ActionOut1<T1, T2>>(MethodName, throwOnNotFound) is { } handler) handler(out arg1, arg2);
        else DefaultValue.Set(out arg1);
    }
}

public sealed class GenericDispatcherArg2Out2() : GenericDispatcherShape<GenericDispatcherArg2Out2>(typeof(void), 2)
{
    public void Dispatch<T1, T2>(T1 arg1, out T2? arg2, bool throwOnNotFound = false)
    {
        if (Find<ActionOut2<T1, T2>>(MethodName, throwOnNotFound) is { } handler) handler(arg1, out arg2);
        else DefaultValue.Set(out arg2);
    }
}

public sealed class GenericDispatcherArg2Out12() : GenericDispatcherShape<GenericDispatcherArg2Out12>(typeof(void), 1, 2)
{
    public void Dispatch<T1, T2>(out T1? arg1, out T2? arg2, bool throwOnNotFound = false)
    {
        if (Find<ActionOut12<T1, T2>>(MethodName, throwOnNotFound) is { } handler) handler(out arg1, out arg2);
        else DefaultValue.Set(out arg1, out arg2);
    }
}

public sealed class GenericDispatcherArg1<TRet>() : GenericDispatcherShape<GenericDispatcherArg1<TRet>>(typeof(TRet))
{
    public TRet? Dispatch<T1>(T1 arg1, bool throwOnNotFound = false) =>
        Find<Func<T1, TRet>>(MethodName, throwOnNotFound) is { } handler ? handler(arg1) : default;
}

public sealed class GenericDispatcherArg1Out1<TRet>() : GenericDispatcherShape<GenericDispatcherArg1Out1<TRet>>(typeof(TRet), 1)
{
    public TRet? Dispatch<T1>(out T1? arg1, bool throwOnNotFound = false) =>
        Find<FuncOut1<T1, TRet>>(MethodName, throwOnNotFound) is { } handler ? handler(out arg1) : DefaultValue<TRet>.Set(out arg1);
}

public sealed class GenericDispatcherArg2<TRet>() : GenericDispatcherShape<GenericDispatcherArg2<TRet>>(typeof(TRet))
{
    public TRet? Dispatch<T1, T2>(T1 arg1, T2 arg2, bool throwOnNotFound = false) =>
        Find<Func<T1, T2, TRet>>(MethodName, throwOnNotFound) is { } handler ? handler(arg1, arg2) : default;
}

public sealed class GenericDispatcherArg2Out1<TRet>() : GenericDispatcherShape<GenericDispatcherArg2Out1<TRet>>(typeof(TRet), 1)
{
    public TRet? Dispatch<T1, T2>(out T1? arg1, T2 arg2, bool throwOnNotFound = false) =>
        Find<FuncOut1<T1, T2, TRet>>(MethodName, throwOnNotFound) is { } handler ? handler(out arg1, arg2) : DefaultValue<TRet>.Set(out arg1);
}

public sealed class GenericDispatcherArg2Out2<TRet>() : GenericDispatcherShape<GenericDispatcherArg2Out2<TRet>>(typeof(TRet), 2)
{
    public TRet? Dispatch<T1, T2>(T1 arg1, out T2? arg2, bool throwOnNotFound = false) =>
        Find<FuncOut2<T1, T2, TRet>>(MethodName, throwOnNotFound) is { } handler ? handler(arg1, out arg2) : DefaultValue<TRet>.Set(out arg2);
}

public sealed class GenericDispatcherArg2Out12<TRet>() : GenericDispatcherShape<GenericDispatcherArg2Out12<TRet>>(typeof(TRet), 1, 2)
{
    public TRet? Dispatch<T1, T2>(out T1? arg1, out T2? arg2, bool throwOnNotFound = false) =>
        Find<FuncOut12<T1, T2, TRet>>(MethodName, throwOnNotFound) is { } handler ? handler(out arg1, out arg2) : DefaultValue<TRet>.Set(out arg1, out arg2);
}

public sealed class GenericDispatcherArg3Out2<TRet>() : GenericDispatcherShape<GenericDispatcherArg3Out2<TRet>>(typeof(TRet), 2)
{
    public TRet? Dispatch<T1, T2, T3>(T1 arg1, out T2? arg2, T3 arg3, bool throwOnNotFound = false) =>
        Find<FuncOut2<T1, T2, T3, TRet>>(MethodName, throwOnNotFound) is { } handler ? handler(arg1, out arg2, arg3) : DefaultValue<TRet>.Set(out arg2);
}
