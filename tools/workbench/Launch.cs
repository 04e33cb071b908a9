using System.Reflection;

namespace Workbench;

/// <summary>Starts the game for the commands of the workbench.</summary>
static class Launch
{
    public static IEnumerable<Assembly> Assemblies => [.. Game.Assemblies, typeof(Launch).Assembly];

    /// <summary>The folder with the game's content, which is packed when the player's program is built.</summary>
    public static string Assets => AssetsOf("Tessaly");

    /// <summary>The folder with the demos and trial scenes of tools/workbench/content.</summary>
    public static string OwnAssets => AssetsOf("Workbench");

    /// <summary>Makes the settings for a run of the game. It never touches the player's saves, unless --data leads there.</summary>
    public static HostOptions GameOptions(Arguments arguments)
    {
        var options = Game.Options(arguments, hasPlayer: false);
        options.AssetsFolder = Assets;
        options.MoreAssetsFolders.Add(OwnAssets);
        options.Assemblies.Add(typeof(Launch).Assembly);
        options.Hurries |= options.CommandLine.Contains(SlowFrames.OPTION) && arguments.Count(SlowFrames.OPTION, otherwise: 0) > 0;
        return options.MakeRepeatable();
    }

    public static HostOptions GameOptions(string[] words) => GameOptions(new Arguments(words));

    /// <summary>Makes the settings for commands that make pictures.</summary>
    public static HostOptions DrawingOptions(Arguments arguments)
    {
        var options = GameOptions(arguments);
        return options.Headless ? throw new UsageException("This needs a window: nothing is drawn with --headless") : options;
    }

    /// <summary>Makes the settings for commands that never draw.</summary>
    public static HostOptions HeadlessOptions(Arguments arguments)
    {
        var options = GameOptions(arguments);
        options.Headless = true;
        return options;
    }

    /// <summary>Runs the engine for a command that returns an exit code, unless another game uses the saves.</summary>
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
