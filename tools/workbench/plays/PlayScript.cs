namespace Workbench;

/// <summary>A file with one step a line. A first line "scene NAME" says where it is played; "#" begins a comment.</summary>
sealed record PlayScript(string File, string? Scene, List<PlayStep> Steps)
{
    static readonly string[] verbs = ["wait", "until", "click", "drag", "moves", "key", "type", "shot", "log", "controls", "ends", "quit"];

    public static PlayScript Read(string file)
    {
        if (!Path.Exists(file)) throw new ArgumentException($"There is no play {file}");
        var steps = System.IO.File.ReadLines(file).Select((line, index) => PlayStep.Parse(index + 1, line)).Where(step => step.Verb.Length > 0).ToList();
        var scene = steps is [{ Verb: "scene" } first, ..] ? first.Rest : null;
        if (scene != null) steps.RemoveAt(0);
        foreach (var step in steps)
            if (!verbs.Contains(step.Verb))
                throw new ArgumentException($"{file}:{step.Line}: no step is called '{step.Verb}'");
        return new(file, scene, steps);
    }
}
