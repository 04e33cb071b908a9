namespace Quorin;

public static class TypeEx
{
    /// <summary>A type of a loaded assembly, or none.</summary>
    public static Type? Find(string assemblyName, string typeFullName) => Find(AppDomain.CurrentDomain, assemblyName, typeFullName);

    public static Type? Find(AppDomain domain, string assemblyName, string typeFullName) =>
        AssemblyEx.FindAssembly(domain, assemblyName)?.GetType(typeFullName);

    /// <summary>The longest of the namespaces that the name begins with; a name of at least two characters stays behind it.</summary>
    public static string? SelectProperNamespace(string typeFullName, IReadOnlyList<string> usings) =>
        usings.Where(space => space.Length + 2 < typeFullName.Length && typeFullName.StartsWith(space, StringComparison.Ordinal) && typeFullName[space.Length] == '.')
            .MaxBy(space => space.Length);
}
