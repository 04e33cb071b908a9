using System.Reflection;

namespace Quorin;

/// <summary>A method that was looked up by its name, to be called again and again.</summary>
public class DynMethod
{
    public const BindingFlags DEFAULT_BIND = Reflection.ALL_BIND;

    /// <summary>None when the class has no such method; then every call throws.</summary>
    public MethodInfo? Method { get; init; }
    public BindingFlags Flags { get; init; }

    /// <summary>None when several methods have the name.</summary>
    public static DynMethod? Create<T>(string name, BindingFlags flags = DEFAULT_BIND)
    {
        try
        {
            return new DynMethod { Method = typeof(T).GetMethod(name, flags), Flags = flags };
        }
        catch (AmbiguousMatchException)
        {
            return null;
        }
    }

    public object? Invoke(object? obj, params object?[] parameters) => Method!.Call(obj, parameters);
}
