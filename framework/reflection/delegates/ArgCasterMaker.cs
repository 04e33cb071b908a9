using System.Collections.Concurrent;
using static Quorin.ArgCaster;

namespace Quorin;

/// <summary>
/// Creates delegates that take plain objects and pass them to a delegate with exact types. An argument of the wrong type is replaced by the
/// default value. A "bind" delegate always calls the same one; a "nonbind" delegate gets the one to call as its first argument.
/// </summary>
public static class ArgCasterMaker
{
    static readonly ConcurrentDictionary<(string Template, Type, Type?, Type?), Delegate> nonbinds = [];

    public static Action<object?> MakeBindAction<T1>(Action<T1> action) => BindAction1(action);
    public static Action<object?, object?> MakeBindAction<T1, T2>(Action<T1, T2> action) => BindAction2(action);
    public static Func<object?, TRet> MakeBindFunc<T1, TRet>(Func<T1, TRet> func) => BindFunc1(func);
    public static Func<object?, object?, TRet> MakeBindFunc<T1, T2, TRet>(Func<T1, T2, TRet> func) => BindFunc2(func);

    public static Action<object?> MakeArg1BindAction(object action) =>
        (Action<object?>)Bind(nameof(BindAction1), action, typeof(Action<>), "only Action<T> type can be handled");

    public static Action<object?, object?> MakeArg2BindAction(object action) =>
        (Action<object?, object?>)Bind(nameof(BindAction2), action, typeof(Action<,>), "only Action<T1, T2> type can be handled");

    /// <summary>Creates a function that takes an object and has the same type of result as the given one.</summary>
    public static Delegate MakeArg1BindFunc(object func) => Bind(nameof(BindFunc1), func, typeof(Func<,>), "only Func<T, TRet> type can be handled");

    /// <summary>Creates a function that takes two objects and has the same type of result as the given one.</summary>
    public static Delegate MakeArg2BindFunc(object func) => Bind(nameof(BindFunc2), func, typeof(Func<,,>), "only Func<T1, T2, TRet> type can be handled");

    /// <summary>Creates a function that takes an object; null when the given one has another type of result.</summary>
    public static Func<object?, TRet>? MakeArg1BindFunc<TRet>(object func) => MakeArg1BindFunc(func) as Func<object?, TRet>;
    public static Func<object?, object?, TRet>? MakeArg2BindFunc<TRet>(object func) => MakeArg2BindFunc(func) as Func<object?, object?, TRet>;

    public static Action<object, object?> MakeNonbindAction(Type type) => (Action<object, object?>)Nonbind(nameof(NonbindAction1), type);

    public static Action<object, object?, object?> MakeNonbindAction(Type type1, Type type2) =>
        (Action<object, object?, object?>)Nonbind(nameof(NonbindAction2), type1, type2);

    public static Func<object, object?, TRet> MakeNonbindFunc<TRet>(Type type) => (Func<object, object?, TRet>)Nonbind(nameof(NonbindFunc1), type, typeof(TRet));

    public static Func<object, object?, object?, TRet> MakeNonbindFunc<TRet>(Type type1, Type type2) =>
        (Func<object, object?, object?, TRet>)Nonbind(nameof(NonbindFunc2), type1, type2, typeof(TRet));

    static Delegate Bind(string template, object target, Type definition, string refusal) =>
        target.GetType().IsGenericOf(definition) ? Make(template, target.GetType().GenericTypeArguments, target) : throw new ArgumentException(refusal);

    static Delegate Nonbind(string template, Type type1, Type? type2 = null, Type? type3 = null) =>
        nonbinds.GetOrAdd((template, type1, type2, type3), static key => Make(key.Template, [.. new[] { key.Item2, key.Item3, key.Item4 }.OfType<Type>()]));

    static Delegate Make(string template, Type[] types, params object[] args) =>
        (Delegate)Reflection.FindMethod(typeof(ArgCasterMaker), template)!.MakeGenericMethod(types).Call(null, args)!;

    static Action<object?> BindAction1<T1>(Action<T1> action) => a => action(Cast<T1>(a));
    static Action<object?, object?> BindAction2<T1, T2>(Action<T1, T2> action) => (a, b) => action(Cast<T1>(a), Cast<T2>(b));
    static Func<object?, TRet> BindFunc1<T1, TRet>(Func<T1, TRet> func) => a => func(Cast<T1>(a));
    static Func<object?, object?, TRet> BindFunc2<T1, T2, TRet>(Func<T1, T2, TRet> func) => (a, b) => func(Cast<T1>(a), Cast<T2>(b));

    static Action<object, object?> NonbindAction1<T1>() => (action, a) => ((Action<T1>)action)(Cast<T1>(a));
    static Action<object, object?, object?> NonbindAction2<T1, T2>() => (action, a, b) => ((Action<T1, T2>)action)(Cast<T1>(a), Cast<T2>(b));
    static Func<object, object?, TRet> NonbindFunc1<T1, TRet>() => (func, a) => ((Func<T1, TRet>)func)(Cast<T1>(a));
    static Func<object, object?, object?, TRet> NonbindFunc2<T1, T2, TRet>() => (func, a, b) => ((Func<T1, T2, TRet>)func)(Cast<T1>(a), Cast<T2>(b));
}
