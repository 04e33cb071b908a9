namespace Quorin;

/// <summary>Converts and combines delegates that have the same signature, but different types.</summary>
public static class DelegateEx
{
    /// <summary>Converts a delegate with all its calls to another type. Calls that do not fit that type are left out.</summary>
    public static object? Convert(Type type, object? source)
    {
        if (source == null || source.GetType() == type) return source;
        var calls = ((Delegate)source).GetInvocationList();
        return Delegate.Combine([.. calls.Select(call => Delegate.CreateDelegate(type, call.Target, call.Method, throwOnBindFailure: false))]);
    }

    public static T? Convert<T>(object? source) where T : Delegate => (T?)Convert(typeof(T), source);

    /// <summary>Adds the second delegate to the first; null when the second does not fit the type of the first.</summary>
    public static Delegate? Combine(Delegate a, Delegate b) => Convert(a.GetType(), b) is Delegate fitting ? Delegate.Combine(a, fitting) : null;

    /// <summary>Removes the second delegate from the first; null when the second does not fit the type of the first.</summary>
    public static Delegate? Remove(Delegate a, Delegate b) => Convert(a.GetType(), b) is Delegate fitting ? Delegate.Remove(a, fitting) : null;
}
