using System.Reflection;
using System.Text.RegularExpressions;

namespace Quorin;

/// <summary>Registers a module that belongs to a single developer. It is found by their name, and only in their own builds.</summary>
public static partial class PersonalDev
{
    public static void RegisterDevModule()
    {
        var name = InferDeveloperName();
        Register(GameSystem.AssemblyCatalog, name + "DevModule");
        if (GameSystem.RuntimeAssembly.IsInitialized) Register(GameSystem.RuntimeAssembly.Catalog, name + "RuntimeDevModule");
    }

    /// <summary>The developer's first name, such as "Alpha"; empty when it is unknown.</summary>
    public static string InferDeveloperName()
    {
        if (EnginePlatform.IsEditor)
            return EditorOnlyVariables.DevelopName.IsNullOrEmpty() ? ExtractUserNameFromHostName(Device.Name) : EditorOnlyVariables.DevelopName;
        var name = GameSystem.Config["BuildDeveloperName"];
        return name.IsNullOrEmpty() ? ExtractUserNameFromHostName(GameSystem.Config["BuildHost"] ?? "") : name;
    }

    public static bool IsModeFor(string name) => InferDeveloperName() == name;

    /// <summary>Guesses a developer's name from that of their computer: "ALPHA-PC" gives "Alpha".</summary>
    public static string ExtractUserNameFromHostName(string hostName)
    {
        var match = Word().Match(hostName);
        var name = match.Success ? match.Value : hostName;
        return name.Length < 2 ? "" : char.ToUpperInvariant(name[0]) + name[1..].ToLowerInvariant();
    }

    /// <summary>Calls the method "ScratchCode" in the developer's own class of an editor's scripts, such as "AlphaMenu".</summary>
    public static void ExecuteScratchCode()
    {
        var className = InferDeveloperName() + "Menu";
        if (EngineAssembly.EditorScript?.GetType(className) is not { } type)
            EngineConsole.Error("PersonalDev.ExecuteScratchCode(): No such class: " + className);
        else if (type.GetMethod("ScratchCode", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic) is not { } method)
            EngineConsole.Error("PersonalDev.ExecuteScratchCode(): Can't find the ScratchCode() method.");
        else method.Invoke(obj: null, parameters: null);
    }

    static void Register(AssemblyCatalog catalog, string className)
    {
        var type = catalog.Find<IModule>()?.FirstOrDefault(type => type.Name == className);
        if (type != null) GameSystem.RegisterModule((IModule)Activator.CreateInstance(type)!, null, ModulePriority.Default);
    }

    [GeneratedRegex("[a-zA-Z0-9_]+")]
    private static partial Regex Word();
}
