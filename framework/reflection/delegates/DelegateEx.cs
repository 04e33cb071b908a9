namespace Quorin;

/// <summary>Delegates of the same signature but of different types, treated as one kind.</summary>
public static class DelegateEx
{
    /// <summary>The same calls in the same order; those that do not fit the type are left out.</summary>
    public static object? Convert(Type type, object? source)
    {
        if (source == null || source.GetType() == type) return source;
        var calls = ((Delegate)source).GetInvocationList();
        return Delegate.Combine([.. calls.Select(call => Delegate.CreateDelegate(type, call.Target, call.Method, throwOnBindFailure: false))]);
    }

    public static T? Convert<T>(object? source) where T : Delegate => (T?)Convert(typeof(T), source);

    /// <summary>Of the first one's type; none when the second does not fit that.</summary>
    public static Delegate? Combine(Delegate a, Delegate b) => Convert(a.GetType(), b) is Delegate fitting ? Delegate.Combine(a, fitting) : null;

    /// <inheritdoc cref="Combine"/>
    public static Delegate? Remove(Delegate a, Delegate b) => Convert(a.GetType(), b) is Delegate fitting ? Delegate.Remove(a, fitting) : null;
}
