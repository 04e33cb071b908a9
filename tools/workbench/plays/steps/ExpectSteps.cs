using System.Globalization;

namespace Workbench;

/// <summary>The steps that say what must be. Each waits until it is so, and fails the play with what it found instead.</summary>
static class ExpectSteps
{
    [PlayStep("until")]
    static PlayAction Until(PlayLine line)
    {
        var path = line.Text("a path");
        return play => play.Until(() => PlayTarget.Shows(path), $"there is no active node '{path}'");
    }

    [PlayStep("gone")]
    static PlayAction Gone(PlayLine line)
    {
        var path = line.Text("a path");
        return play => play.Until(() => !PlayTarget.Shows(path), "it is still there");
    }

    [PlayStep("expect")]
    static PlayAction Expect(PlayLine line)
    {
        var (subject, wanted) = line.Split("a path and its text, or a name and its value");
        if (wanted is ['"', .. var quoted, '"']) wanted = quoted;
        if (PlayWords<PlayValueAttribute>.All.TryGetValue(subject, out var value))
            return play => play.UntilClear(() => Compare(Written(value.Method.Invoke(null, null)), wanted));
        if (char.IsLower(subject[0]) && !subject.Contains('/'))
            throw line.Wrong($"no value is called '{subject}'; {PlayWords<PlayValueAttribute>.Known}");
        return play => play.UntilClear(() => CompareText(subject, wanted));
    }

    static string? CompareText(string path, string wanted) =>
        PlayTarget.Find(path) is not { } node ? $"there is no active node '{path}'"
        : PlayTarget.TextOf(node) is not { } text ? "it has no text"
        : Compare(text.Value.ReplaceLineEndings(" "), wanted);

    static string? Compare(string found, string wanted) => found == wanted ? null : $"it is '{found}'";

    static string Written(object? value) => value switch
    {
        null => "none",
        bool isSo => isSo ? "yes" : "no",
        DateTime time => time.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!
    };
}
