using System.Reflection;

namespace Quorin;

/// <summary>A method that is found once by its name, and can then be called many times.</summary>
public class DynMethod
{
    public const BindingFlags DEFAULT_BIND = Reflection.ALL_BIND;

    /// <summary>Null when the class has no such method. Every call throws then.</summary>
    public MethodInfo? Method { get; init; }
    public BindingFlags Flags { get; init; }

    /// <summary>Finds a method; null when several methods have this name.</summary>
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
