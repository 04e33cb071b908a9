/*
 * Turns a play script into a list of steps, one for each line that isn't blank or a remark with
 * '#'. Read splits a line at its first blank into verb and rest and rejects unknown verbs; what
 * the rest means is left to the caller, who takes it as Rest, Words or Numbers.
 */
using System.Globalization;

namespace Tessaly.Play;

/// <summary>One line of a play script.</summary>
readonly record struct PlayStep(int Line, string Verb, string Rest)
{
    static readonly string[] verbs = ["wait", "until", "click", "drag", "key", "type", "shot", "log", "controls", "quit"];

    public string[] Words => Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static List<PlayStep> Read(string file)
    {
        var steps = new List<PlayStep>();
        var number = 0;
        foreach (var raw in File.ReadLines(file))
        {
            // Counts skipped lines too, so the number in a message matches the file.
            number++;
            var text = raw.Trim();
            if (text.Length == 0 || text[0] == '#') continue;
            var space = text.IndexOf(' ');
            var verb = space < 0 ? text : text[..space];
            if (!verbs.Contains(verb)) throw new ArgumentException($"{file}:{number}: no step is called '{verb}'");
            steps.Add(new(number, verb, space < 0 ? "" : text[(space + 1)..].Trim()));
        }
        return steps;
    }

    /// <summary>The numbers of the line, or null when it holds something else: a path may contain blanks.</summary>
    public float[]? Numbers()
    {
        // A step with nothing after its verb gives an empty array, not null.
        var words = Words;
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        return numbers;
    }

    public override string ToString() => $"{Verb} {Rest}".TrimEnd();
}
