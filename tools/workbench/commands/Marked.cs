using System.Reflection;

namespace Workbench;

/// <summary>A class of the workbench that carries a <see cref="CommandAttribute"/> or a <see cref="BenchAttribute"/>.</summary>
sealed record Marked<T>(T Marker, Type Type) where T : Attribute
{
    public static IEnumerable<Marked<T>> All =>
        from type in typeof(Launch).Assembly.GetTypes()
        let marker = type.GetCustomAttribute<T>()
        where marker != null
        select new Marked<T>(marker, type);

    public int Run(Arguments arguments) => Type.GetMethod("Run", [typeof(Arguments)])!.CreateDelegate<Func<Arguments, int>>()(arguments);
}
