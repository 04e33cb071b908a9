using System.Globalization;

namespace Workbench;

/// <summary>
/// Plays the game from its first start, day after day, as a single player would. Each visit is a process of its own; this one starts them
/// and prints the diary.
/// </summary>
[Command("--journey DAYS [--until NAME] [--mishaps] [--failures FILE] [--pictures DIR] [--language DE] [--slow-frames MS]", "one player's way from the first start on, by mouse, keys and time, with a diary")]
static class Journey
{
    const int MOST_STUCK = 50;

    public static int Run(Arguments arguments)
    {
        if (JourneyVisit.IsOrdered) return JourneyVisit.Run(arguments);

        var options = arguments.ToHostOptions();
        string[] words = [.. Environment.GetCommandLineArgs().Skip(1)];
        if (options.PersistentFolder.Length == 0)
        {
            options.PersistentFolder = ScratchFolder.Create();
            words = [.. words, "--data", options.PersistentFolder];
        }
        var file = Path.Combine(options.PersistentFolder, JourneyDiary.FILE);
        if (File.Exists(file)) throw new UsageException($"--journey wants a new player: there is one in {options.PersistentFolder}");

        // Tells of a file that cannot be written here, and not in the midst of a visit.
        if (arguments.Value("--failures") is { } failures) File.AppendAllText(failures, "");
        Directory.CreateDirectory(options.PersistentFolder);
        var diary = new JourneyDiary((int)(options.Seed ?? 1));
        diary.Write(file);
        var stuck = 0;
        var goal = arguments.Value("--until");
        for (var days = arguments.Count("--journey", otherwise: 1); diary.Day <= days;)
        {
            if (goal != null && diary.Met.Contains(goal)) return 0;
            using var visit = OwnProcess.Start(words, (JourneyVisit.VARIABLE, file));
            while (visit.ReadLine() is { } line) Console.WriteLine(line);
            if (visit.WaitForExit() is var code && (code == 0 || code == Play.KILLED && arguments.Has("--mishaps")))
            {
                diary = JourneyDiary.Read(file);
                continue;
            }
            Console.Error.Write(visit.Complaints);
            if (code == EntryPoint.WRONG_USAGE) return code;
            // The same visit begins anew, and the routine that failed before its end is spared.
            if (arguments.Has("--failures") && ++stuck < MOST_STUCK) continue;
            Console.Error.WriteLine($"The journey with seed {diary.Seed} came to day {diary.Day}, {diary.Clock.ToString("d MMM HH:mm", CultureInfo.InvariantCulture)} UTC");
            return 1;
        }
        if (stuck > 0) return 1;
        if (goal == null || diary.Met.Contains(goal)) return 0;
        Console.Error.WriteLine($"The journey with seed {diary.Seed} has not met {goal}");
        return 1;
    }
}
