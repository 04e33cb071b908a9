using System.Text.RegularExpressions;
using Match = System.Text.RegularExpressions.Match;

namespace Workbench;

/// <summary>
/// Finds drawings that nothing shows: neither code nor content contains their name, or parts from which it could be put together, such as
/// "Tile/Yarn_" and the name of a colour.
/// </summary>
sealed partial class UnusedDrawings
{
    const string RESOURCES = "Resources/";

    /// <summary>The props are a stock for maps that are still to come, so not all of them stand somewhere.</summary>
    const string PROPS = "Town/Atlas/";

    static readonly string[] code = ["engine", "framework", "game", "app", "services", "tools/workbench"], content = ["content", "tools/workbench/content"];

    readonly HashSet<string> words = [], values = [];

    /// <summary>Lists the drawings below the project's folder that are not used.</summary>
    public static List<string> Find(string project)
    {
        var found = new UnusedDrawings();
        foreach (var file in FilesIn(project, code, "*.cs")) found.ReadCode(File.ReadAllText(file));
        foreach (var file in FilesIn(project, content, "*.*"))
            if (Path.GetExtension(file) is ".xml" or ".json" or ".csv")
                found.ReadContent(File.ReadAllText(file));
        return
        [
            .. from file in FilesIn(project, ["content"], "*.svg")
               let name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(project, "content"), file), null).Replace('\\', '/')
               where !name.StartsWith(PROPS, StringComparison.Ordinal) && !found.CanName(name)
               orderby name
               select $"{file}: nothing shows this drawing",
        ];
    }

    static IEnumerable<string> FilesIn(string project, string[] folders, string pattern) =>
        folders.Select(folder => Path.Combine(project, folder)).Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories));

    void ReadCode(string text)
    {
        foreach (Match match in Quoted().Matches(text)) words.UnionWith(Hole().Split(match.Groups[1].Value));
        foreach (Match match in Enumeration().Matches(text))
            foreach (Match value in Word().Matches(match.Groups[1].Value))
                values.UnionWith([value.Value, value.Value.ToLowerInvariant()]);
    }

    /// <summary>Notes every cell, attribute and member. Some name a file in the resources instead of the resource.</summary>
    void ReadContent(string text)
    {
        foreach (var part in text.Split(['"', '|', ',', '\n']))
        {
            var word = part.Trim();
            var start = word.IndexOf(RESOURCES, StringComparison.Ordinal);
            words.Add(start < 0 ? word : Path.ChangeExtension(word[(start + RESOURCES.Length)..], null));
        }
    }

    bool CanName(string name)
    {
        if (words.Contains(name) || name.Split('_').All(part => values.Contains(part) || int.TryParse(part, out _))) return true;
        // A lone "_" or "/" joins too much.
        for (var end = 2; end < name.Length; end++)
            if ((name[end - 1] == '_' || name.AsSpan(0, end).Contains('/')) && words.Contains(name[..end]) && CanName(name[end..]))
                return true;
        return false;
    }

    [GeneratedRegex(@"""((?:[^""\\\n]|\\.)*)""")]
    private static partial Regex Quoted();

    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex Hole();

    [GeneratedRegex(@"\benum \w+[^{]*\{([^}]*)\}")]
    private static partial Regex Enumeration();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
