namespace Workbench;

/// <summary>The whole game in the renovated house, over saves that are thrown away afterwards.</summary>
static class TownRun
{
    /// <summary>Gives the exit code of the work.</summary>
    /// <param name="atTitle">Runs before the town is entered.</param>
    public static int With(Arguments arguments, Func<EngineHost, int> work, Action? atTitle = null, bool isHeadless = false)
    {
        var options = Launch.GameOptions(arguments);
        options.Headless |= isHeadless;
        options.PersistentFolder = Directory.CreateTempSubdirectory("Tessaly-").FullName;
        try
        {
            using var host = new EngineHost(options);
            host.LoadFirstScene("Main");
            var toTown = TitleBench.RunUntil(host, "TitleCanvas/TownButton");
            QuestsLine.ClearQuestsUpTo("q013005");
            atTitle?.Invoke();
            TitleBench.Click(toTown);
            TitleBench.RunUntil(host, "TownMenuCanvas/PlayStage");
            TitleBench.Settle(host);
            return work(host);
        }
        finally
        {
            Directory.Delete(options.PersistentFolder, recursive: true);
        }
    }
}
