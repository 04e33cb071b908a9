using System.Collections;

namespace Workbench;

/// <summary>One visit of a journey: the game from its start until the player has had enough, or has no lives left.</summary>
static class JourneyVisit
{
    /// <summary>Names the file with the <see cref="JourneyDiary"/> to the process of a visit.</summary>
    public const string VARIABLE = "TESSALY_JOURNEY";

    const int SEEDS_OF_A_JOURNEY = 1000;

    public static bool IsOrdered => Environment.GetEnvironmentVariable(VARIABLE) != null;

    public static int Run(Arguments arguments)
    {
        var file = Environment.GetEnvironmentVariable(VARIABLE)!;
        var diary = JourneyDiary.Read(file);
        var options = Launch.GameOptions(arguments);
        options.StartTime = diary.Clock;
        options.Seed = (uint)(diary.Seed * SEEDS_OF_A_JOURNEY + diary.Visits);
        var line = new PlayLine("journey", diary.Visits + 1, "visit", $"on day {diary.Day}");
        var script = new PlayScript(line.File, new(), [new(line, Play)]);
        return Launch.AloneOnSaves(options, host =>
        {
            var runner = PlayRunner.Start(script);
            host.LoadFirstScene("Main");
            return runner.Judge(host.Run());
        });

        IEnumerator Play(PlayRunner play)
        {
            // A machine without a desktop.
            play.Excuse("No file manager for", "No browser for");
            var random = new Random((int)options.Seed!);
            var player = new JourneyPlayer(play, diary, random);
            yield return player.Play();
            var page = diary.Page(JourneyPlayer.Account);
            var day = diary.Day;
            diary.PlanNextVisit(Time.UtcNow, random);
            if (diary.Day > day) Console.WriteLine(page);
            diary.Write(file);
        }
    }
}
