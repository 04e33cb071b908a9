namespace Quorin;

/// <summary>Calls callbacks that may be null, and describes them.</summary>
public static class DelegateExtMethod
{
    public static void Fire(this Action? action) => action?.Invoke();
    public static void Fire<T1>(this Action<T1>? action, T1 arg1) => action?.Invoke(arg1);
    public static void Fire<T1, T2>(this Action<T1, T2>? action, T1 arg1, T2 arg2) => action?.Invoke(arg1, arg2);
    public static void Fire<T1, T2, T3>(this Action<T1, T2, T3>? action, T1 arg1, T2 arg2, T3 arg3) => action?.Invoke(arg1, arg2, arg3);

    /// <summary>How many methods the callback calls; 0 when it is null.</summary>
    public static int Count(this Delegate? callback) => callback?.GetInvocationList().Length ?? 0;

    /// <summary>Lists the methods that the callback calls, one on each line.</summary>
    public static string DumpString(this Delegate callback) => string.Concat(callback.GetInvocationList().Select((call, i) => $"{i}: {call.Method.DumpString()}\n"));
}
