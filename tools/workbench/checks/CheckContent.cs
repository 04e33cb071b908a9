namespace Workbench;

/// <summary>
/// Names every mistake in the packed content and its tables, and whatever is missing there although code asks for it by markers, handlers
/// or calls. Also names the drawings that nothing shows.
/// </summary>
[Command("--check-content", "names what code and tables ask for and the content lacks, and drawings that nothing shows")]
public static class CheckContent
{
    /// <summary>The scene in which pictures of templates are taken. The game never opens it.</summary>
    const string PictureScene = "Picture";

    public static int Run(Arguments arguments)
    {
        var options = Launch.HeadlessOptions(arguments);
        // The tables are checked first, since templates look up their texts when they are tried out.
        List<string> problems =
        [
            .. CheckTables.Problems(options, "content"), .. ContentCheck.Problems(options), .. MissingForCode(options), .. UnusedDrawings.Find("."),
        ];
        return CheckReport.Print(problems, "All content is sound.");
    }

    /// <summary>Lists what the code names and the content lacks; empty when everything is there.</summary>
    public static List<string> MissingForCode(HostOptions options)
    {
        using var host = new EngineHost(options);
        var scenes = Resources.PathsOf(typeof(Scene)).Select(path => path["Scenes/".Length..]).Where(name => name != PictureScene);
        // The workbench's own types are left out, as benches bring their content with them.
        var assemblies = options.Assemblies.Where(assembly => assembly != typeof(CheckContent).Assembly);
        // The check of the tables tells why they can't be loaded.
        var inCalls = TableCheck.Load(complaints: []) ? NamesInCalls.FindMissing(assemblies) : [];
        return [.. ContentNeeds.FindMissing(assemblies.SelectMany(assembly => assembly.GetTypes()), scenes), .. inCalls];
    }
}
