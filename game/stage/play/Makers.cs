using System.Reflection;

namespace Varnok;

/// <summary>
/// Marks a static method that makes the thing for a value in stage files, such as a type of cell. To add a new kind of piece, overlay
/// or goal, write a class with such a method.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class MakesAttribute(object kind) : Attribute
{
    public object Kind => kind;
}

/// <summary>Finds the methods marked with <see cref="MakesAttribute"/> for one enumeration.</summary>
/// <typeparam name="TKind">The enumeration whose values stand in the stage files.</typeparam>
/// <typeparam name="TMaker">The delegate that matches the methods.</typeparam>
static class Makers<TKind, TMaker> where TKind : struct, Enum where TMaker : Delegate
{
    static readonly Dictionary<TKind, TMaker> makers = new(
        from type in typeof(GameAssembly).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        from marker in method.GetCustomAttributes<MakesAttribute>()
        where marker.Kind is TKind
        select KeyValuePair.Create((TKind)marker.Kind, method.CreateDelegate<TMaker>()));

    /// <summary>Returns the method that makes this kind; null when there is none.</summary>
    public static TMaker? Find(TKind kind) => makers.GetValueOrDefault(kind);
}
