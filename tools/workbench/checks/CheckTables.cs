namespace Workbench;

/// <summary>Names every row of the tables that refers to something missing, with its line when run in the project's folder.</summary>
[Command("--check-tables", "names the rows of tables that point to nothing")]
public static class CheckTables
{
    public static int Run(Arguments arguments) => CheckReport.Print(Problems(Launch.HeadlessOptions(arguments), "content"), "All tables are sound.");

    /// <summary>Lists what is wrong in the tables; empty when everything is right.</summary>
    /// <param name="contentFolder">The folder with the authored files, so that lines in them can be named.</param>
    public static List<string> Problems(HostOptions options, string contentFolder)
    {
        using var host = new EngineHost(options);
        return TableCheck.Problems(contentFolder);
    }
}
