using System.Reflection;

namespace Workbench;

/// <summary>How the workbench starts the game.</summary>
static class Launch
{
    public static IEnumerable<Assembly> Assemblies => [.. Game.Assemblies, typeof(Launch).Assembly];

    /// <summary>The game's content, which the build of the player's program packs beside it.</summary>
    public static string Assets => AssetsOf("Tessaly");

    /// <summary>The demos and trial scenes of tools/workbench/content.</summary>
    public static string OwnAssets => AssetsOf("Workbench");

    /// <summary>Plays, pictures, benches and checks never touch the player's saves, unless --data leads them there.</summary>
    public static HostOptions GameOptions(Arguments arguments)
    {
        var options = Game.Options(arguments, hasPlayer: false);
        options.AssetsFolder = Assets;
        options.MoreAssetsFolders.Add(OwnAssets);
        options.Assemblies.Add(typeof(Launch).Assembly);
        options.Hurries |= options.CommandLine.Contains(SlowFrames.OPTION);
        return options.MakeRepeatable();
    }

    public static HostOptions GameOptions(string[] words) => GameOptions(new Arguments(words));

    /// <summary>For commands that never draw.</summary>
    public static HostOptions HeadlessOptions(Arguments arguments)
    {
        var options = GameOptions(arguments);
        options.Headless = true;
        return options;
    }

    /// <summary>Opens the engine for a run that gives an exit code, unless another game has the saves.</summary>
    public static int AloneOnSaves(HostOptions options, Func<EngineHost, int> run)
    {
        using var saves = EntryPoint.TakeSaves(options);
        if (saves == null) return EntryPoint.SAVES_TAKEN;

        using var host = new EngineHost(options);
        return run(host);
    }

    static string AssetsOf(string program)
    {
        var own = new DirectoryInfo(AppContext.BaseDirectory);
        return Path.Combine(own.Parent!.Parent!.FullName, program, own.Name, "Assets");
    }
}
