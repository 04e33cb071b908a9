using System.Globalization;
using System.Reflection;

namespace Workbench;

/// <summary>The steps that say what must be so. Each waits for it, and otherwise makes the play fail with what it has found.</summary>
static class ExpectSteps
{
    /// <summary>The beginning of the line in which "either" prints what it has found.</summary>
    public const string OUTCOME_LINE = "outcome ";

    const string OUTCOMES = "two or more outcomes between 'or', each of words NAME=VALUE with names that 'expect' knows";

    /// <summary>"until PATH [SECONDS]": waits for a node, with so much more patience for what comes by chance.</summary>
    [PlayStep("until")]
    static PlayAction Until(PlayLine line)
    {
        var path = line.Text("a path, and perhaps seconds");
        var seconds = 0f;
        if (line.Words is [var node, var last] && float.TryParse(last, CultureInfo.InvariantCulture, out seconds)) path = node;
        return play =>
        {
            play.BePatient(seconds);
            return play.Until(() => PlayTarget.Shows(path), $"there is no active node '{path}'");
        };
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
            return play => play.UntilClear(() => Compare(Read(value), wanted));
        if (char.IsLower(subject[0]) && !subject.Contains('/'))
            throw line.Wrong($"no value is called '{subject}'; {PlayWords<PlayValueAttribute>.Known}");
        return play => play.UntilClear(() => CompareText(subject, wanted));
    }

    /// <summary>"either coin=900 lives=0 or coin=0 lives=5": waits until all values of one outcome are right, as after a kill.</summary>
    [PlayStep("either")]
    static PlayAction Either(PlayLine line)
    {
        var outcomes = line.Rest.Split(" or ").Select(outcome => (line with { Rest = outcome }).Words).ToArray();
        var names = outcomes.SelectMany(words => words).Select(word => word.Split('=')).Select(pair =>
            pair is [var name, _] && PlayWords<PlayValueAttribute>.All.ContainsKey(name) ? name : throw line.Wants(OUTCOMES)).Distinct().ToArray();
        if (outcomes.Length < 2) throw line.Wants(OUTCOMES);
        return play => play.UntilClear(() =>
        {
            var found = names.Select(name => $"{name}={Read(PlayWords<PlayValueAttribute>.All[name])}").ToArray();
            if (outcomes.FirstOrDefault(words => words.All(found.Contains)) is not { } met) return $"it is {string.Join(' ', found)}";
            Console.WriteLine($"{OUTCOME_LINE}of line {line.Number}: {string.Join(' ', met)}");
            return null;
        });
    }

    static string? CompareText(string path, string wanted) =>
        PlayTarget.Find(path) is not { } node ? $"there is no active node '{path}'"
        : PlayTarget.TextOf(node) is not { } text ? "it has no text"
        : Compare(text.Value.ReplaceLineEndings(" "), wanted);

    /// <summary>Two numbers with two dots between them stand for all from the first to the last.</summary>
    static string? Compare(string found, string wanted) =>
        found == wanted
        || int.TryParse(found, out var number) && wanted.Split("..") is [var first, var last]
            && int.TryParse(first, out var from) && int.TryParse(last, out var to) && from <= number && number <= to
            ? null
            : $"it is '{found}'";

    public static string Read((PlayValueAttribute, MethodInfo Method) value) => Written(value.Method.Invoke(null, null));

    static string Written(object? value) => value switch
    {
        null => "none",
        bool isSo => isSo ? "yes" : "no",
        DateTime time => time.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!
    };
}
