using System.Reflection;

namespace Quorin;

/// <summary>Finds the assemblies of the program.</summary>
public static class EngineAssembly
{
    /// <summary>The game's own assembly.</summary>
    public static Assembly? Script => Application.GameAssembly;

    public static Assembly Framework => typeof(GameSystem).Assembly;
    public static bool IsFrameworkInScript => Framework == Script;

    // The game comes without plug-ins and editor, so these are null unless somebody loads an assembly of that name.
    public static Assembly? Plugin => field ??= AssemblyEx.FindAssembly("Plugins");
    public static Assembly? EditorPlugin => field ??= AssemblyEx.FindAssembly("Plugins.Editor");
    public static Assembly? EditorScript => field ??= AssemblyEx.FindAssembly(Script?.GetName().Name + ".Editor");
    public static Assembly? EditorFramework => field ??= AssemblyEx.FindAssembly("Korba.Editor");
}
