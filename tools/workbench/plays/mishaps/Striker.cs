using System.Collections;

namespace Workbench;

/// <summary>The part of "--soak-kills" inside the game: counts the frames of each step, or waits for the moment of its strike.</summary>
static class Striker
{
    /// <summary>Printed for each frame of a counting run, followed by the index of the step.</summary>
    public const string FRAME_LINE = "frame of step ";

    const int MOST_FRAMES_AFTER_CUT = 300;

    /// <summary>The seconds of game time after which a slow disk has written a file.</summary>
    const float LATEST_WRITE = 0.3f;

    static readonly TimeSpan LATEST_KILL = TimeSpan.FromMilliseconds(3);

    /// <summary>Begins to count or wait on a machine with a slow disk, if "--soak-kills" has started the play.</summary>
    public static void Join(PlayRunner play, int firstStep)
    {
        if (Environment.GetEnvironmentVariable(Strike.VARIABLE) is not { } text) return;
        var strike = Strike.Read(text);
        var luck = Chance.FromSeed((int)((strike?.Luck ?? 0) * short.MaxValue));
        WriteQueue.SlowDown(() => luck.NextSingle() * LATEST_WRITE);
        if (strike == null) play.StartRoutine(Count(play));
        else if (firstStep <= strike.Step) play.StartRoutine(Await(play, strike));
    }

    static IEnumerator Count(PlayRunner play)
    {
        while (true)
        {
            yield return null;
            Console.WriteLine(FRAME_LINE + play.StepIndex);
        }
    }

    static IEnumerator Await(PlayRunner play, Strike strike)
    {
        while (play.StepIndex < strike.Step) yield return null;
        for (var frame = 0; frame < strike.Frame; frame++) yield return null;
        if (strike.How == Strike.Kind.Cut)
        {
            LinkSteps.CutNow(play);
            for (var frame = 0; frame < strike.Luck * MOST_FRAMES_AFTER_CUT; frame++) yield return null;
        }
        play.BreakOff(strike.Sequel, strike.How == Strike.Kind.Signal ? null : LATEST_KILL * strike.Luck);
    }
}
