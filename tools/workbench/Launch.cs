using System.Reflection;

namespace Workbench;

/// <summary>How the workbench starts the game.</summary>
static class Launch
{
    public static IEnumerable<Assembly> Assemblies => [.. Game.Assemblies, typeof(Launch).Assembly];

    /// <summary>The build of the player's program packs the content beside it.</summary>
    public static string Assets
    {
        get
        {
            var own = new DirectoryInfo(AppContext.BaseDirectory);
            return Path.Combine(own.Parent!.Parent!.FullName, "Tessaly", own.Name, "Assets");
        }
    }

    /// <summary>Plays, pictures, benches and checks never touch the player's saves, unless --data leads them there.</summary>
    public static HostOptions GameOptions(string[] arguments)
    {
        var options = Game.Options(arguments, hasPlayer: false);
        options.AssetsFolder = Assets;
        options.Assemblies.Add(typeof(Launch).Assembly);
        return options;
    }
}
