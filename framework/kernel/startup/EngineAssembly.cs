using System.Reflection;

namespace Quorin;

/// <summary>Where the program's code lives.</summary>
public static class EngineAssembly
{
    /// <summary>The game's code.</summary>
    public static Assembly? Script => Application.GameAssembly;

    public static Assembly Framework => typeof(GameSystem).Assembly;
    public static bool IsFrameworkInScript => Framework == Script;

    // None unless somebody loads one of that name: the game comes without plug-ins and editor.
    public static Assembly? Plugin => field ??= AssemblyEx.FindAssembly("Plugins");
    public static Assembly? EditorPlugin => field ??= AssemblyEx.FindAssembly("Plugins.Editor");
    public static Assembly? EditorScript => field ??= AssemblyEx.FindAssembly(Script?.GetName().Name + ".Editor");
    public static Assembly? EditorFramework => field ??= AssemblyEx.FindAssembly("Korba.Editor");
}
