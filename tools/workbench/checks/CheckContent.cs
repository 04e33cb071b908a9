namespace Workbench;

/// <summary>Names every mistake in the packed content and its tables, and everything that code asks of it by markers, handlers and calls and that it lacks.</summary>
[Command("--check-content", "names what code and tables ask for and the content lacks")]
public static class CheckContent
{
    /// <summary>The scene in which pictures of templates are taken; the game never opens it.</summary>
    const string PictureScene = "Picture";

    public static int Run(Arguments arguments)
    {
        var options = Launch.HeadlessOptions(arguments);
        // The tables first: templates look up their texts when they are tried.
        List<string> problems = [.. CheckTables.Problems(options, "content"), .. ContentCheck.Problems(options), .. MissingForCode(options)];
        return CheckReport.Print(problems, "All content is sound.");
    }

    /// <summary>What the code names and the content lacks; empty when all is there.</summary>
    public static List<string> MissingForCode(HostOptions options)
    {
        using var host = new EngineHost(options);
        var scenes = Resources.PathsOf(typeof(Scene)).Select(path => path["Scenes/".Length..]).Where(name => name != PictureScene);
        // The program's own benches bring their content along.
        var assemblies = options.Assemblies.Where(assembly => assembly != typeof(CheckContent).Assembly);
        // What keeps the tables from loading is told by their own check.
        var inCalls = TableCheck.Load(complaints: []) ? NamesInCalls.FindMissing(assemblies) : [];
        return [.. ContentNeeds.FindMissing(assemblies.SelectMany(assembly => assembly.GetTypes()), scenes), .. inCalls];
    }
}
