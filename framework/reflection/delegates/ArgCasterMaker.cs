using System.Reflection;

namespace Quorin;

/// <summary>
/// Lets code that holds its arguments as plain objects call a delegate with exact types. An argument that does not fit
/// arrives as the type's default.
/// </summary>
public static class ArgCasterMaker
{
    const BindingFlags TEMPLATES = BindingFlags.Static | BindingFlags.NonPublic;

    public static Action<object?> MakeArg1BindAction(Delegate action) =>
        (Action<object?>)Bind(nameof(BindAction1), action, isFunc: false, 1, "only Action<T> type can be handled");

    public static Action<object?, object?> MakeArg2BindAction(Delegate action) =>
        (Action<object?, object?>)Bind(nameof(BindAction2), action, isFunc: false, 2, "only Action<T1, T2> type can be handled");

    /// <summary>A function from an object to the very result type of the given one.</summary>
    public static Delegate MakeArg1BindFunc(Delegate func) =>
        Bind(nameof(BindFunc1), func, isFunc: true, 1, "only Func<T, TRet> type can be handled");

    /// <inheritdoc cref="MakeArg1BindFunc"/>
    public static Delegate MakeArg2BindFunc(Delegate func) =>
        Bind(nameof(BindFunc2), func, isFunc: true, 2, "only Func<T1, T2, TRet> type can be handled");

    static Delegate Bind(string template, Delegate target, bool isFunc, int argCount, string refusal)
    {
        var info = GeneralDelegate.GetInfo(target);
        if (info.IsFunc != isFunc || info.ArgCount != argCount || !info.IsGeneralType) throw new ArgumentException(refusal);
        var method = typeof(ArgCasterMaker).GetMethod(template, TEMPLATES)!.MakeGenericMethod(target.GetType().GenericTypeArguments);
        return (Delegate)method.Invoke(null, [target])!;
    }

    static Action<object?> BindAction1<T>(Action<T?> action) => arg => action(Cast<T>(arg));
    static Action<object?, object?> BindAction2<T1, T2>(Action<T1?, T2?> action) => (arg1, arg2) => action(Cast<T1>(arg1), Cast<T2>(arg2));
    static Func<object?, TRet> BindFunc1<T, TRet>(Func<T?, TRet> func) => arg => func(Cast<T>(arg));
    static Func<object?, object?, TRet> BindFunc2<T1, T2, TRet>(Func<T1?, T2?, TRet> func) => (arg1, arg2) => func(Cast<T1>(arg1), Cast<T2>(arg2));

    static T? Cast<T>(object? arg) => arg is T fitting ? fitting : default;
}
