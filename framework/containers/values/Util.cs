namespace Quorin;

public static class Util
{
    public static void Swap<T>(ref T lhs, ref T rhs) => (lhs, rhs) = (rhs, lhs);

    /// <summary>The type that the variable is declared with, not the type of what it holds.</summary>
    public static Type GetVariableType<T>(T v) => typeof(T);
}
