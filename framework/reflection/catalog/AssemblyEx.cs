using System.Reflection;

namespace Quorin;

/// <summary>Finds loaded assemblies.</summary>
public static class AssemblyEx
{
    /// <summary>The assembly with this simple name, in exactly this case; null when it is not loaded.</summary>
    public static Assembly? FindAssembly(string name) => FindAssembly(AppDomain.CurrentDomain, name);

    public static Assembly? FindAssembly(AppDomain domain, string name) => Array.Find(domain.GetAssemblies(), assembly => assembly.GetName().Name == name);

    public static List<Assembly> FindAssemblies(IEnumerable<string> names) => FindAssemblies(AppDomain.CurrentDomain, names);

    public static List<Assembly> FindAssemblies(AppDomain domain, IEnumerable<string> names)
    {
        var found = new List<Assembly>();
        foreach (var name in names)
            if (FindAssembly(domain, name) is { } assembly) found.Add(assembly);
            else LogSystem.Error("AssemblyEx.FindAssemblies(): No such assembly: " + name);
        return found;
    }

    public static string DumpLoadedAssemblyNames() => AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetName().Name).DumpString(", ");
}

public static class AssemblyExtMethod
{
    /// <summary>The path of the assembly's file; null when it was not loaded from a file.</summary>
    public static string? GetLocationSafe(this Assembly assembly) => assembly.IsDynamic || assembly.Location.Length == 0 ? null : assembly.Location;
}

public static class AppDomainExtMethod
{
    /// <summary>Whether an assembly is loaded whose full name contains this text.</summary>
    public static bool IsLoaded(this AppDomain domain, string fileName) =>
        Array.Exists(domain.GetAssemblies(), assembly => assembly.FullName!.Contains(fileName, StringComparison.Ordinal));
}
