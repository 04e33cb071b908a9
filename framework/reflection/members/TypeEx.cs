namespace Quorin;

public static class TypeEx
{
    /// <summary>The type with this full name in a loaded assembly; null when there is none.</summary>
    public static Type? Find(string assemblyName, string typeFullName) => Find(AppDomain.CurrentDomain, assemblyName, typeFullName);

    public static Type? Find(AppDomain domain, string assemblyName, string typeFullName) =>
        AssemblyEx.FindAssembly(domain, assemblyName)?.GetType(typeFullName);

    /// <summary>The longest of these namespaces that contains the type; null when none does.</summary>
    public static string? SelectProperNamespace(string typeFullName, IReadOnlyList<string> usings) =>
        usings.Where(space => space.Length + 2 < typeFullName.Length && typeFullName.StartsWith(space, StringComparison.Ordinal) && typeFullName[space.Length] == '.')
            .MaxBy(space => space.Length);
}
