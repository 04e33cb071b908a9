namespace Workbench;

/// <summary>Runs the whole game up to the town with the renovated house, for benches that measure there.</summary>
static class TownRun
{
    /// <summary>Does the bench's work in the town and returns its exit code.</summary>
    /// <param name="atTitle">Called at the title, before the town is entered.</param>
    public static int With(Arguments arguments, Func<EngineHost, int> work, Action? atTitle = null, bool isHeadless = false)
    {
        var options = Launch.GameOptions(arguments);
        options.Headless |= isHeadless;
        using var host = new EngineHost(options);
        host.LoadFirstScene("Main");
        SlowFrames.Watch();
        var toTown = TitleBench.RunUntil(host, "TitleCanvas/TownButton");
        QuestsLine.ClearQuestsUpTo("q013005");
        atTitle?.Invoke();
        TitleBench.Click(toTown);
        TitleBench.RunUntil(host, "TownMenuCanvas/PlayStage");
        TitleBench.Settle(host);
        return work(host);
    }
}
