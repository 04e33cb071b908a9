namespace Quorin;

/// <summary>Calls any method with one or two parameters by its name and exact types. Without one, <c>Dispatch</c> gives defaults.</summary>
public sealed class GenericDispatcher : GenericDispatcherBase
{
    public GenericDispatcher() { }

    public GenericDispatcher(object context) => Setup(context);

    /// <param name="context">An object to call its methods, or a type to call its static methods.</param>
    public void Setup(object context) => SetupContext(context);

    /// <param name="argTypes">The types of the arguments; for an output, a reference to its type.</param>
    public bool IsHandlerExist(string name, params Type[] argTypes) => HasHandler(name, typeof(void), argTypes);
    public bool IsHandlerExist<TRet>(string name, params Type[] argTypes) => HasHandler(name, typeof(TRet), argTypes);

    public void Dispatch<T1>(string name, T1 arg1) =>
        Find<Action<T1>>(name, false)?.Invoke(arg1);

    public void Dispatch<T1>(string name, out T1? arg1)
    {
        if (Find<ActionOut1<T1>>(name, false) is { } handler) handler(out arg1);
        else DefaultValue.Set(out arg1);
    }

    public void Dispatch<T1, T2>(string name, T1 arg1, T2 arg2) =>
        Find<Action<T1, T2>>(name, false)?.Invoke(arg1, arg2);

    public void Dispatch<T1, T2>(string name, out T1? arg1, T2 arg2)
    {
        if (Find<ActionOut1<T1, T2>>(name, false) is { } handler) handler(out arg1, arg2);
        else DefaultValue.Set(out arg1);
    }

    public void Dispatch<T1, T2>(string name, T1 arg1, out T2? arg2)
    {
        if (Find<ActionOut2<T1, T2>>(name, false) is { } handler) handler(arg1, out arg2);
        else DefaultValue.Set(out arg2);
    }

    public void Dispatch<T1, T2>(string name, out T1? arg1, out T2? arg2)
    {
        if (Find<ActionOut12<T1, T2>>(name, false) is { } handler) handler(out arg1, out arg2);
        else DefaultValue.Set(out arg1, out arg2);
    }

    public TRet? Dispatch<TRet, T1>(string name, T1 arg1) =>
        Find<Func<T1, TRet>>(name, false) is { } handler ? handler(arg1) : default;

    public TRet? Dispatch<TRet, T1>(string name, out T1? arg1) =>
        Find<FuncOut1<T1, TRet>>(name, false) is { } handler ? handler(out arg1) : DefaultValue<TRet>.Set(out arg1);

    public TRet? Dispatch<TRet, T1, T2>(string name, T1 arg1, T2 arg2) =>
        Find<Func<T1, T2, TRet>>(name, false) is { } handler ? handler(arg1, arg2) : default;

    public TRet? Dispatch<TRet, T1, T2>(string name, out T1? arg1, T2 arg2) =>
        Find<FuncOut1<T1, T2, TRet>>(name, false) is { } handler ? handler(out arg1, arg2) : DefaultValue<TRet>.Set(out arg1);

    public TRet? Dispatch<TRet, T1, T2>(string name, T1 arg1, out T2? arg2) =>
        Find<FuncOut2<T1, T2, TRet>>(name, false) is { } handler ? handler(arg1, out arg2) : DefaultValue<TRet>.Set(out arg2);

    public TRet? Dispatch<TRet, T1, T2>(string name, out T1? arg1, out T2? arg2) =>
        Find<FuncOut12<T1, T2, TRet>>(name, false) is { } handler ? handler(out arg1, out arg2) : DefaultValue<TRet>.Set(out arg1, out arg2);

    public void DispatchOrThrow<T1>(string name, T1 arg1) => Demand<Action<T1>>(name)(arg1);
    public void DispatchOrThrow<T1>(string name, out T1 arg1) => Demand<ActionOut1<T1>>(name)(out arg1);
    public void DispatchOrThrow<T1, T2>(string name, T1 arg1, T2 arg2) => Demand<Action<T1, T2>>(name)(arg1, arg2);
    public void DispatchOrThrow<T1, T2>(string name, out T1 arg1, T2 arg2) => Demand<ActionOut1<T1, T2>>(name)(out arg1, arg2);
    public void DispatchOrThrow<T1, T2>(string name, T1 arg1, out T2 arg2) => Demand<ActionOut2<T1, T2>>(name)(arg1, out arg2);
    public void DispatchOrThrow<T1, T2>(string name, out T1 arg1, out T2 arg2) => Demand<ActionOut12<T1, T2>>(name)(out arg1, out arg2);

    public TRet DispatchOrThrow<TRet, T1>(string name, T1 arg1) => Demand<Func<T1, TRet>>(name)(arg1);
    public TRet DispatchOrThrow<TRet, T1>(string name, out T1 arg1) => Demand<FuncOut1<T1, TRet>>(name)(out arg1);
    public TRet DispatchOrThrow<TRet, T1, T2>(string name, T1 arg1, T2 arg2) => Demand<Func<T1, T2, TRet>>(name)(arg1, arg2);
    public TRet DispatchOrThrow<TRet, T1, T2>(string name, out T1 arg1, T2 arg2) => Demand<FuncOut1<T1, T2, TRet>>(name)(out arg1, arg2);
    public TRet DispatchOrThrow<TRet, T1, T2>(string name, T1 arg1, out T2 arg2) => Demand<FuncOut2<T1, T2, TRet>>(name)(arg1, out arg2);
    public TRet DispatchOrThrow<TRet, T1, T2>(string name, out T1 arg1, out T2 arg2) => Demand<FuncOut12<T1, T2, TRet>>(name)(out arg1, out arg2);

    TDelegate Demand<TDelegate>(string name) where TDelegate : Delegate => Find<TDelegate>(name, throwOnNotFound: true)!;
}
