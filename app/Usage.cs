using System.CommandLine;

namespace Tessaly;

/// <summary>
/// A line of --help that also declares its options: "--film MOMENT --out DIR [--every FRAMES]". An option takes one value for each word
/// that follows it, and may be left out when it stands in brackets.
/// </summary>
public sealed record Usage(string Line, string Help)
{
    const int HELP_COLUMN = 24;

    public IEnumerable<Option> MakeOptions()
    {
        var words = Line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < words.Length; i++)
        {
            if (!IsOption(words[i])) continue;
            var count = words.Skip(i + 1).TakeWhile(word => !IsOption(word)).Count();
            var name = words[i].Trim('[', ']');
            var isRepeatable = words[i + count].EndsWith("...", StringComparison.Ordinal);
            Option option = count switch
            {
                0 => new Option<bool>(name),
                1 when !isRepeatable => new Option<string>(name),
                _ => new Option<string[]>(name) { AllowMultipleArgumentsPerToken = count > 1 },
            };
            option.Arity = new(count, isRepeatable ? ArgumentArity.OneOrMore.MaximumNumberOfValues : count);
            option.Required = !words[i].StartsWith('[');
            yield return option;
        }
    }

    public override string ToString()
    {
        var line = "  " + (Line.Count('[') == 1 && Line.StartsWith('[') ? Line.Replace("[", "").Replace("]", "") : Line);
        return (line.Length < HELP_COLUMN ? line.PadRight(HELP_COLUMN) : line + "\n" + new string(' ', HELP_COLUMN)) + Help;
    }

    static bool IsOption(string word) => word.TrimStart('[').StartsWith("--", StringComparison.Ordinal);
}
