namespace Workbench;

/// <summary>The workbench: runs a command, plays a script, or just the game.</summary>
static class Program
{
    /// <summary>The options that are understood when no command is given.</summary>
    static readonly Usage[] gameUsages =
    [
        new("[--scene NAME]", "first scene, else Main"),
        new("[--play FILE]", "plays by a script of clicks and keys"),
        new($"[{ScreenRecord.OPTION}]", "names every screen that a play shows"),
        new($"[{SlowFrames.OPTION} MS]", "names the frames of a play or journey whose own work took longer"),
    ];

    static void Main(string[] arguments)
    {
        if (!arguments.Contains("--headless") && !arguments.Contains("--picture"))
            EntryPoint.CompileAhead(Path.GetFileName(arguments.SkipWhile(word => word != "--bench").ElementAtOrDefault(1) ?? "game"));
        EntryPoint.Run(() => RunWithFiles(arguments));
    }

    /// <summary>
    /// Tells of a file or folder that can't be used in one line, as it was mostly named on the command line. With "--verbose" the exception
    /// shows where it was needed.
    /// </summary>
    static int RunWithFiles(string[] words)
    {
        try
        {
            return Run(words);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException && !words.Contains("--verbose"))
        {
            throw new UsageException(problem.Message);
        }
    }

    static int Run(string[] words)
    {
        var commands = Marked<CommandAttribute>.All.OrderBy(command => command.Marker.Name).ToArray();
        if (words.Contains("--help"))
        {
            Console.WriteLine(Arguments.Help(gameUsages.Concat(commands.Select(command => command.Marker.Usage))));
            return 0;
        }
        var named = words.SelectMany(word => commands.Where(command => command.Marker.Name == word.Split('=')[0])).FirstOrDefault();
        return named?.Run(new(words, named.Marker.Usage)) ?? RunGame(new(words, gameUsages));
    }

    static int RunGame(Arguments arguments)
    {
        var options = Launch.GameOptions(arguments);
        var scene = arguments.Value("--scene");
        if (arguments.Value("--play") is { } file) return Play.Run(file, options, scene);
        return Launch.AloneOnSaves(options, host =>
        {
            host.LoadFirstScene(scene ?? "Main");
            return host.Run();
        });
    }
}
