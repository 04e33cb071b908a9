using System.Reflection;

namespace Varnok;

/// <summary>
/// Marks the static method that makes what a stage file names by a value of an enumeration. A new kind of piece, overlay or
/// objective is one new file with such a method.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class MakesAttribute(object kind) : Attribute
{
    public object Kind => kind;
}

/// <summary>All methods of the game that make things of one sort, by kind.</summary>
/// <typeparam name="TKind">The enumeration of the stage files.</typeparam>
/// <typeparam name="TMaker">What the methods look like.</typeparam>
static class Makers<TKind, TMaker> where TKind : struct, Enum where TMaker : Delegate
{
    static readonly Dictionary<TKind, TMaker> makers = new(
        from type in typeof(GameAssembly).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        from marker in method.GetCustomAttributes<MakesAttribute>()
        where marker.Kind is TKind
        select KeyValuePair.Create((TKind)marker.Kind, method.CreateDelegate<TMaker>()));

    /// <summary>None for a kind that no method makes.</summary>
    public static TMaker? Find(TKind kind) => makers.GetValueOrDefault(kind);
}
