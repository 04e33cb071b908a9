namespace Quorin;

public static class TypeExtMethod
{
    /// <summary>The class's name as source code writes it.</summary>
    public static string GetCodableName(this Type type) => type.Name;
}
