namespace Workbench;

/// <summary>Walks the game's tables and names every row that points to nothing. Run from the project's folder it tells their lines.</summary>
[Command("--check-tables", "names the rows of tables that point to nothing")]
public static class CheckTables
{
    public static int Run(Arguments arguments) => CheckReport.Print(Problems(Launch.HeadlessOptions(arguments), "content"), "All tables are sound.");

    /// <summary>What is wrong in the tables; empty when all is sound.</summary>
    /// <param name="contentFolder">The authored files, to name lines in them.</param>
    public static List<string> Problems(HostOptions options, string contentFolder)
    {
        using var host = new EngineHost(options);
        return TableCheck.Problems(contentFolder);
    }
}
