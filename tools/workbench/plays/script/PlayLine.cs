using System.Globalization;

namespace Workbench;

/// <summary>One line of a play: its first word and the rest. What reads the rest throws when it is not what is wanted.</summary>
readonly record struct PlayLine(string File, int Number, string Verb, string Rest)
{
    public string[] Words => Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    public string Place => $"{File}:{Number}";

    /// <summary>Without a verb for an empty line or a comment. Inside a word, as in a colour or a name, "#" is a letter.</summary>
    public static PlayLine Parse(string file, int number, string text)
    {
        var words = text.TrimStart().StartsWith('#') ? "" : text.Split(" # ")[0].Trim();
        var space = words.IndexOf(' ');
        return space < 0 ? new(file, number, words, "") : new(file, number, words[..space], words[(space + 1)..].TrimStart());
    }

    /// <summary>The numbers of the line, or null when it holds something else: a path may contain blanks.</summary>
    public float[]? Numbers()
    {
        var words = Words;
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i]))
                return null;
        return numbers;
    }

    /// <summary>All after the verb, which must be something.</summary>
    public string Text(string wanted) => Rest.Length > 0 ? Rest : throw Wants(wanted);

    /// <summary>A time on the clocks of the play's zone.</summary>
    public DateTime Date() =>
        DateTime.TryParseExact(Rest, ["yyyy-MM-dd", "yyyy-MM-dd HH:mm"], CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? time
            : throw Wants("a date like 2026-12-24 or 2026-12-24 18:30");

    /// <summary>The first word, or words in double quotes, and what follows; both must be there.</summary>
    public (string First, string Others) Split(string wanted) =>
        (Rest.StartsWith('"') ? Rest[1..].Split('"', 2) : Rest.Split(' ', 2)) is [{ Length: > 0 } first, { Length: > 0 } others]
            ? (first, others.Trim())
            : throw Wants(wanted);

    /// <summary>The action of a step that takes no arguments.</summary>
    public PlayAction Bare(PlayAction action) => Rest.Length == 0 ? action : throw Wants("nothing after it");

    public UsageException Wants(string what) => Wrong($"'{this}' wants {what}");
    public UsageException Wrong(string why) => new($"{Place}: {why}");

    public override string ToString() => $"{Verb} {Rest}".TrimEnd();
}
