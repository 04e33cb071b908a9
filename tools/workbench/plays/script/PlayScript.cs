using System.Collections;

namespace Workbench;

/// <summary>A play script: head lines, then one step on each line. Reading it throws at the first faulty line.</summary>
/// <param name="Steps">All steps, after the preparations of the head and the restart that follows them.</param>
sealed record PlayScript(string File, PlayHead Head, List<PlayStep> Steps)
{
    public static PlayScript Read(string file)
    {
        if (!System.IO.File.Exists(file)) throw new UsageException($"There is no play {file}");
        var head = new PlayHead();
        var steps = Lines(file, includers: []).SkipWhile(head.TryRead).Select(PlayStep.Read).ToList();
        if (steps.Count == 0) throw new UsageException($"{file} has no steps");
        if (steps.SkipWhile(step => step.Line.Verb is not ("quit" or "ends")).ElementAtOrDefault(1) is { } unreached)
            throw unreached.Line.Wrong($"'{unreached.Line}' comes after the end");
        head.ArrangeWords();
        if (head.Preparations is [{ Line: var line }, ..])
            steps.InsertRange(0, [new(line, AwaitLogin), .. head.Preparations, new(line, play => play.Restart())]);
        return new(file, head, steps);
    }

    /// <summary>Reads all lines that aren't empty, with the lines of other files in place of each "include".</summary>
    static IEnumerable<PlayLine> Lines(string file, string[] includers) => System.IO.File.ReadAllLines(file)
        .Select((text, index) => PlayLine.Parse(file, index + 1, text))
        .Where(line => line.Verb.Length > 0)
        .SelectMany(line => line.Verb == "include" ? Include(line, [.. includers, Path.GetFullPath(file)]) : [line]);

    static IEnumerable<PlayLine> Include(PlayLine line, string[] includers)
    {
        var file = Path.Combine(Path.GetDirectoryName(line.File)!, line.Text("a file"));
        if (!System.IO.File.Exists(file)) throw line.Wrong($"there is no file {file}");
        return includers.Contains(Path.GetFullPath(file)) ? throw line.Wrong($"{line.Rest} includes itself") : Lines(file, includers);
    }

    static IEnumerator AwaitLogin(PlayRunner play) =>
        play.Until(() => GameSystem.FindModule<ServerModule>() is { IsOpened: true }, "the game did not start and log in");
}
