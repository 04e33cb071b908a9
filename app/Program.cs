using System.Globalization;
using System.Runtime;

namespace Tessaly;

/// <summary>The player's program.</summary>
static class Program
{
    static void Main(string[] arguments)
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // The runtime notes which code a start needs, and next time compiles it on another core while the window opens.
        ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
        ProfileOptimization.StartProfile("game.profile");
        int code;
        try
        {
            code = Run(arguments);
        }
        catch (ArgumentException problem)
        {
            Console.Error.WriteLine(problem.Message);
            code = 2;
        }
        // Returning would wait for any thread that somebody forgot.
        Environment.Exit(code);
    }

    static int Run(string[] words)
    {
        if (words.Contains("--help"))
        {
            Console.WriteLine(Arguments.Help());
            return 0;
        }
        var arguments = new Arguments(words);
        var hasPlayer = !arguments.Has("--headless") && !Varnok.ScouterCommandLine.AsksForRun(words);
        var options = Game.Options(arguments, hasPlayer);
        using var saves = Varnok.Model.SaveLock.TryTake(options.FindPersistentFolder());
        if (saves == null)
        {
            Console.Error.WriteLine($"Tessaly is running already with the saves in {options.FindPersistentFolder()}");
            if (hasPlayer) Tell("desc_alreadyOpen", options);
            return 3;
        }

        var code = RunScene("Main", options);
        if (code is 0 or Resources.IncompleteExit || !hasPlayer) return code;
        Tell(code == Varnok.Model.LocalJsonStorage.NEWER_SAVE_EXIT ? "desc_newerSave" : "desc_bundleLoadFail", options);
        return code;
    }

    static int RunScene(string scene, HostOptions options)
    {
        using var host = new EngineHost(options);
        host.LoadFirstScene(scene);
        return host.Run();
    }

    /// <summary>In a small window, away from the player's folder.</summary>
    static void Tell(string textId, HostOptions options)
    {
        (options.Width, options.Height) = (800, 450);
        options.PersistentFolder = ScratchFolder.Create();
        Varnok.NoticeBootstrap.TextId = textId;
        RunScene("Notice", options);
    }
}
