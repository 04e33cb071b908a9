using System.Reflection;

namespace Quorin;

public static class EngineAssembly
{
    /// <summary>The game's code.</summary>
    public static Assembly? Script => Application.GameAssembly;

    public static Assembly Framework => typeof(GameSystem).Assembly;
}
