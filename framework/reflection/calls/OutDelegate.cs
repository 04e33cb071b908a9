namespace Quorin;

// Delegates with outputs. The digits in a name are the positions of the outputs.
public delegate void ActionOut1<T1>(out T1 arg1);
public delegate void ActionOut1<T1, T2>(out T1 arg1, T2 arg2);
public delegate void ActionOut2<T1, T2>(T1 arg1, out T2 arg2);
public delegate void ActionOut12<T1, T2>(out T1 arg1, out T2 arg2);
public delegate void ActionOut1<T1, T2, T3>(out T1 arg1, T2 arg2, T3 arg3);
public delegate void ActionOut2<T1, T2, T3>(T1 arg1, out T2 arg2, T3 arg3);
public delegate void ActionOut3<T1, T2, T3>(T1 arg1, T2 arg2, out T3 arg3);
public delegate void ActionOut12<T1, T2, T3>(out T1 arg1, out T2 arg2, T3 arg3);
public delegate void ActionOut13<T1, T2, T3>(out T1 arg1, T2 arg2, out T3 arg3);
public delegate void ActionOut23<T1, T2, T3>(T1 arg1, out T2 arg2, out T3 arg3);
public delegate void ActionOut123<T1, T2, T3>(out T1 arg1, out T2 arg2, out T3 arg3);

public delegate TRet FuncOut1<T1, TRet>(out T1 arg1);
public delegate TRet FuncOut1<T1, T2, TRet>(out T1 arg1, T2 arg2);
public delegate TRet FuncOut2<T1, T2, TRet>(T1 arg1, out T2 arg2);
public delegate TRet FuncOut12<T1, T2, TRet>(out T1 arg1, out T2 arg2);
public delegate TRet FuncOut1<T1, T2, T3, TRet>(out T1 arg1, T2 arg2, T3 arg3);
public delegate TRet FuncOut2<T1, T2, T3, TRet>(T1 arg1, out T2 arg2, T3 arg3);
public delegate TRet FuncOut3<T1, T2, T3, TRet>(T1 arg1, T2 arg2, out T3 arg3);
public delegate TRet FuncOut12<T1, T2, T3, TRet>(out T1 arg1, out T2 arg2, T3 arg3);
public delegate TRet FuncOut13<T1, T2, T3, TRet>(out T1 arg1, T2 arg2, out T3 arg3);
public delegate TRet FuncOut23<T1, T2, T3, TRet>(T1 arg1, out T2 arg2, out T3 arg3);
public delegate TRet FuncOut123<T1, T2, T3, TRet>(out T1 arg1, out T2 arg2, out T3 arg3);

/// <summary>Finds the delegate type for a method that may have outputs.</summary>
static class OutDelegate
{
    // The key has a character for each parameter: "o" for an output, "-" for any other.
    static readonly Dictionary<string, (Type Action, Type Func)> definitions = new()
    {
        ["o"] = (typeof(ActionOut1<>), typeof(FuncOut1<,>)),
        ["o-"] = (typeof(ActionOut1<,>), typeof(FuncOut1<,,>)),
        ["-o"] = (typeof(ActionOut2<,>), typeof(FuncOut2<,,>)),
        ["oo"] = (typeof(ActionOut12<,>), typeof(FuncOut12<,,>)),
        ["o--"] = (typeof(ActionOut1<,,>), typeof(FuncOut1<,,,>)),
        ["-o-"] = (typeof(ActionOut2<,,>), typeof(FuncOut2<,,,>)),
        ["--o"] = (typeof(ActionOut3<,,>), typeof(FuncOut3<,,,>)),
        ["oo-"] = (typeof(ActionOut12<,,>), typeof(FuncOut12<,,,>)),
        ["o-o"] = (typeof(ActionOut13<,,>), typeof(FuncOut13<,,,>)),
        ["-oo"] = (typeof(ActionOut23<,,>), typeof(FuncOut23<,,,>)),
        ["ooo"] = (typeof(ActionOut123<,,>), typeof(FuncOut123<,,,>)),
    };

    /// <param name="argTypes">One to three types; for an output, a reference to its type.</param>
    public static Type TypeFor(Type[] argTypes, Type retType)
    {
        if (!definitions.TryGetValue(string.Concat(argTypes.Select(type => type.IsByRef ? 'o' : '-')), out var definition))
            return GeneralDelegate.DecideGeneralDgType(argTypes, retType);
        Type[] plain = [.. argTypes.Select(Unref)];
        return retType == typeof(void) ? definition.Action.MakeGenericType(plain) : definition.Func.MakeGenericType([.. plain, retType]);
    }

    public static Type Unref(Type type) => type.IsByRef ? type.GetElementType()! : type;
}
