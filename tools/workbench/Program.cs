using System.Globalization;
using System.Runtime;

namespace Workbench;

/// <summary>The workbench: a command, a picture or a play script.</summary>
static class Program
{
    const string Usage = """
        Tessaly
          --data DIR         where saves go; without it only a player's game is kept
          --size WxH         window size
          --seed N           the same play every time
          --headless         no window, no sound, as fast as it can
          --scene NAME       first scene, else Main
          --play FILE        plays by a script of clicks and keys
          --picture PATH --out FILE.png [--after SECONDS] [--background #rrggbb] [--language DE]
                             draws one screen, effect or drawing
          --film MOMENT --out DIR
                             one move on the board as a row of pictures
          --check-content    names what code and tables ask for and the content lacks
          --soak STAGES TURNS
                             plays random moves until a board gets stuck; STAGES is "all" or "1-40"
          --bench NAME       measures something; --list names them
        """;

    static void Main(string[] arguments)
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (!arguments.Contains("--headless") && !arguments.Contains("--picture")) CompileAhead(HostArguments.Value(arguments, "--bench") ?? "game");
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

    /// <summary>The runtime notes which code a start needs, and next time compiles it on another core while the window opens.</summary>
    static void CompileAhead(string kindOfRun)
    {
        ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
        ProfileOptimization.StartProfile(Path.GetFileName(kindOfRun) + ".profile");
    }

    static int Run(string[] arguments)
    {
        if (arguments.Contains("--help"))
        {
            Console.WriteLine(Usage);
            return 0;
        }
        if (arguments.Contains("--list"))
        {
            foreach (var name in Commands.Names) Console.WriteLine(name);
            return 0;
        }
        if (Commands.Find(arguments, out var rest) is { } command) return command(rest);
        if (HostArguments.Value(arguments, "--picture") is { } picture) return Picture.Take(picture, arguments);

        return RunGame(arguments);
    }

    static int RunGame(string[] arguments)
    {
        var script = HostArguments.Value(arguments, "--play") is { } file ? PlayScript.Read(file) : null;
        var options = Launch.GameOptions(arguments);
        using var saves = SaveLock.TryTake(options.FindPersistentFolder());
        if (saves == null)
        {
            Console.Error.WriteLine($"Tessaly is running already with the saves in {options.FindPersistentFolder()}");
            return 3;
        }

        using var host = new EngineHost(options);
        // Before the scene: what goes wrong while the game boots fails a play, too.
        var play = script == null ? null : PlayRunner.Start(script);
        host.LoadFirstScene(HostArguments.Value(arguments, "--scene") ?? script?.Scene ?? "Main");
        var code = host.Run();
        return play?.Judge(code) ?? code;
    }
}
