using System.Collections;

namespace Workbench;

/// <summary>One visit of a journey: runs the game from its start until the player has had enough or has no lives left.</summary>
sealed class JourneyVisit(string file, Arguments arguments)
{
    /// <summary>The environment variable that names the file with the <see cref="JourneyDiary"/> to the process of a visit.</summary>
    public const string VARIABLE = "TESSALY_JOURNEY";

    const int SEEDS_OF_A_JOURNEY = 1000;

    /// <summary>The latest time of a mishap, in seconds of game time. Many visits end before it.</summary>
    const int LATEST_MISHAP = 1500;

    const int MOST_FRAMES_AFTER_CUT = 300;
    static readonly TimeSpan latestKill = TimeSpan.FromMilliseconds(3), timeToStartAgain = TimeSpan.FromSeconds(10);

    readonly JourneyDiary diary = JourneyDiary.Read(file);

    public static bool IsOrdered => Environment.GetEnvironmentVariable(VARIABLE) != null;

    public static int Run(Arguments arguments) => new JourneyVisit(Environment.GetEnvironmentVariable(VARIABLE)!, arguments).Run();

    int Run()
    {
        var options = arguments.Has("--pictures") ? Launch.DrawingOptions(arguments) : Launch.GameOptions(arguments);
        options.StartTime = diary.Clock;
        options.Language = Picture.Language(arguments).ToString();
        options.Seed = (uint)(diary.Seed * SEEDS_OF_A_JOURNEY + diary.Visits);
        var random = Chance.FromSeed((int)options.Seed);
        var line = new PlayLine("journey", diary.Visits + 1, "visit", $"on day {diary.Day}");
        var script = new PlayScript(line.File, new(), [new(line, play => PlayOn(play, random))]);
        return Launch.AloneOnSaves(options, host =>
        {
            var runner = PlayRunner.Start(script);
            if (arguments.Has("--mishaps"))
            {
                runner.Killer = Play.KillAfter;
                runner.StartRoutine(AwaitMishap(runner, new(random.Next())));
            }
            host.LoadFirstScene("Main");
            return runner.Judge(host.Run());
        });
    }

    IEnumerator PlayOn(PlayRunner play, Random random)
    {
        var player = new JourneyPlayer(play, diary, random, arguments.Folder("--pictures"));
        if (arguments.Value("--failures") is { } failures) Saboteur.Join(failures, play, player, new(random.Next()));
        yield return player.Play();
        var (day, page) = (diary.Day, diary.Page(JourneyPlayer.Account));
        diary.PlanNextVisit(Time.UtcNow, random);
        if (diary.Day > day) Console.WriteLine(page);
        diary.Write(file);
    }

    /// <summary>Kills the program in the middle of a frame, or ends it in order. Often, the connection breaks before.</summary>
    IEnumerator AwaitMishap(PlayRunner play, Random random)
    {
        for (var moment = Time.Now + random.Next(LATEST_MISHAP); Time.Now < moment;) yield return null;
        if (random.Next(2) == 0)
        {
            LinkSteps.CutNow(play);
            for (var frames = random.Next(MOST_FRAMES_AFTER_CUT); frames > 0; frames--) yield return null;
        }
        diary.Visits++;
        diary.Clock = Time.UtcNow + timeToStartAgain;
        diary.Write(file);
        play.BreakOff(sequel: 0, random.Next(4) == 0 ? null : latestKill * random.NextDouble());
    }
}
