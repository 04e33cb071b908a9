using System.Globalization;

namespace Workbench;

/// <summary>One line of a play script.</summary>
readonly record struct PlayStep(int Line, string Verb, string Rest)
{
    /// <summary>Without a verb for an empty line or a comment. Inside a word, as in a colour or a name, "#" is a letter.</summary>
    public static PlayStep Parse(int line, string text)
    {
        var words = text.TrimStart().StartsWith('#') ? "" : text.Split(" # ")[0].Trim();
        var space = words.IndexOf(' ');
        return space < 0 ? new(line, words, "") : new(line, words[..space], words[(space + 1)..].TrimStart());
    }

    /// <summary>The numbers of the line, or null when it holds something else: a path may contain blanks.</summary>
    public float[]? Numbers()
    {
        var words = Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        return numbers;
    }

    public override string ToString() => $"{Verb} {Rest}".TrimEnd();
}
