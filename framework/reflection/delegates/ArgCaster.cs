namespace Quorin;

/// <summary>
/// Calls an Action or Func of which only the number of arguments is known. An argument of the wrong type is replaced by the default value.
/// </summary>
public static class ArgCaster
{
    public static void Invoke(object action, object? arg) => ArgCasterMaker.MakeNonbindAction(ArgTypes(action, 1, typeof(void))[0])(action, arg);

    public static void Invoke(object action, object? arg1, object? arg2)
    {
        var types = ArgTypes(action, 2, typeof(void));
        ArgCasterMaker.MakeNonbindAction(types[0], types[1])(action, arg1, arg2);
    }

    public static TRet Invoke<TRet>(object func, object? arg) => ArgCasterMaker.MakeNonbindFunc<TRet>(ArgTypes(func, 1, typeof(TRet))[0])(func, arg);

    public static TRet Invoke<TRet>(object func, object? arg1, object? arg2)
    {
        var types = ArgTypes(func, 2, typeof(TRet));
        return ArgCasterMaker.MakeNonbindFunc<TRet>(types[0], types[1])(func, arg1, arg2);
    }

    internal static T Cast<T>(object? arg) => arg is T fitting ? fitting : default!;

    static IReadOnlyList<Type> ArgTypes(object target, int argCount, Type retType)
    {
        var info = GeneralDelegate.GetInfo(target.GetType());
        return info.IsGeneralType && info.ArgCount == argCount && info.RetType == retType ? info.ArgTypes : throw new ArgumentException("Parameter(dg) type invalid");
    }
}
