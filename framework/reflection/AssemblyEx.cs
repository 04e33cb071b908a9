/*
 * Searches the assemblies already loaded into the process by simple name; it loads none, and
 * FindAssemblies silently skips names without a match.
 */
using System.Reflection;

namespace Quorin;

public static class AssemblyEx
{
    /// <summary>The loaded assembly of that simple name, or none.</summary>
    public static Assembly? FindAssembly(string name) =>
        AppDomain.CurrentDomain.GetAssemblies().FirstOrDefault(assembly => assembly.GetName().Name == name);

    public static List<Assembly> FindAssemblies(ICollection<string> names) =>
        [.. AppDomain.CurrentDomain.GetAssemblies().Where(assembly => names.Contains(assembly.GetName().Name!))];
}
