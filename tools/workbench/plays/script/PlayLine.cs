using System.Globalization;

namespace Workbench;

/// <summary>One line of a play, split into its first word and the rest. Throws when the rest is not what a reader wants.</summary>
readonly record struct PlayLine(string File, int Number, string Verb, string Rest)
{
    public string[] Words => Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    public string Place => $"{File}:{Number}";

    /// <summary>Reads a line; an empty one or a comment has no verb. "#" only begins a comment between blanks.</summary>
    public static PlayLine Parse(string file, int number, string text)
    {
        var words = text.TrimStart().StartsWith('#') ? "" : text.Split(" # ")[0].Trim();
        var space = words.IndexOf(' ');
        return space < 0 ? new(file, number, words, "") : new(file, number, words[..space], words[(space + 1)..].TrimStart());
    }

    /// <summary>The numbers of the line; null when it contains anything else, such as a path with blanks.</summary>
    public float[]? Numbers()
    {
        var words = Words;
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i]))
                return null;
        return numbers;
    }

    /// <summary>Everything after the verb. Throws when there is nothing.</summary>
    public string Text(string wanted) => Rest.Length > 0 ? Rest : throw Wants(wanted);

    /// <summary>Reads a date, perhaps with a time, in the play's time zone.</summary>
    public DateTime Date() =>
        DateTime.TryParseExact(Rest, ["yyyy-MM-dd", "yyyy-MM-dd HH:mm"], CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? time
            : throw Wants("a date like 2026-12-24 or 2026-12-24 18:30");

    /// <summary>Splits the rest into its first word, or words in double quotes, and what follows. Throws when one is missing.</summary>
    public (string First, string Others) Split(string wanted) =>
        (Rest.StartsWith('"') ? Rest[1..].Split('"', 2) : Rest.Split(' ', 2)) is [{ Length: > 0 } first, { Length: > 0 } others]
            ? (first, others.Trim())
            : throw Wants(wanted);

    /// <summary>Returns the action for a step that takes no arguments. Throws when there are any.</summary>
    public PlayAction Bare(PlayAction action) => Rest.Length == 0 ? action : throw Wants("nothing after it");

    public UsageException Wants(string what) => Wrong($"'{this}' wants {what}");
    public UsageException Wrong(string why) => new($"{Place}: {why}");

    public override string ToString() => $"{Verb} {Rest}".TrimEnd();
}
