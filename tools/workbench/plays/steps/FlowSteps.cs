using System.Collections;

namespace Workbench;

/// <summary>The steps that let time pass, answer pop-ups, and end or restart the program.</summary>
static class FlowSteps
{
    const float HOURS_OF_A_CENTURY = 100 * 365 * 24;
    const int MOST_MINUTES_CLOSED = 20;

    /// <summary>By how much clocks are wrong: a little, in another time zone, after a wrong date was typed in, or with an empty battery.</summary>
    static readonly TimeSpan[] clockErrors = [TimeSpan.FromHours(1), TimeSpan.FromHours(14), TimeSpan.FromDays(30), TimeSpan.FromDays(3000)];

    [PlayStep("wait")]
    static PlayAction Wait(PlayLine line) => line.Numbers() is [>= 0 and var seconds] ? play => Pass(play, seconds) : throw line.Wants("seconds");

    [PlayStep("later")]
    static PlayAction Later(PlayLine line) =>
        line.Numbers() is [> 0 and <= HOURS_OF_A_CENTURY and var hours] ? _ => Skip(hours) : throw line.Wants("hours");

    [PlayStep("whenever", Lasts = true)]
    static PlayAction Whenever(PlayLine line)
    {
        var (path, answer) = line.Split("a path and a step");
        var step = PlayStep.Read(PlayLine.Parse(line.File, line.Number, answer));
        return play => PlayRoutine.Once(() => play.Whenever(path, step));
    }

    [PlayStep("restart")]
    static PlayAction Restart(PlayLine line)
    {
        if (line.Rest.Length == 0) return play => play.Restart();
        if (line.Rest is "right" or "behind" or "wrong") return play => RestartByChance(play, line.Rest);
        var clock = line.Date();
        return play => play.Restart(clock.ToUniversalTime());
    }

    [PlayStep("kill")]
    static PlayAction Kill(PlayLine line) => line.Bare(play => play.Kill());

    [PlayStep("quit")]
    static PlayAction Quit(PlayLine line) => line.Bare(play => play.Quit());

    /// <summary>"ends": waits until the game ends by itself.</summary>
    [PlayStep("ends")]
    static PlayAction Ends(PlayLine line) => line.Bare(play => play.Until(() => false, "the program goes on"));

    static IEnumerator RestartByChance(PlayRunner play, string clock)
    {
        var error = clock == "right" ? TimeSpan.Zero : RandomEx.Range(clockErrors) * EngineRandom.Range(0f, 1f);
        if (clock == "behind" || EngineRandom.Range(0, 2) == 0) error = -error;
        return play.RestartWithClockError(error, later: TimeSpan.FromMinutes(EngineRandom.Range(0, MOST_MINUTES_CLOSED)));
    }

    static IEnumerator Pass(PlayRunner play, float seconds)
    {
        play.BePatient(seconds);
        yield return PlayClock.Wait(seconds);
    }

    static IEnumerator Skip(float hours)
    {
        // Rounded to whole seconds, as the float 0.1 makes a little more than six minutes.
        Time.Skip(TimeSpan.FromSeconds(Math.Round(hours * 3600.0)));
        yield return null;
    }
}
