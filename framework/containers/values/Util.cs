namespace Quorin;

/// <summary>Two things that can be done to any variable.</summary>
public static class Util
{
    public static void Swap<T>(ref T lhs, ref T rhs) => (lhs, rhs) = (rhs, lhs);

    /// <summary>The declared type, whatever the variable holds.</summary>
    public static Type GetVariableType<T>(T v) => typeof(T);
}
