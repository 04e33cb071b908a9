namespace Workbench;

/// <summary>
/// The strings that a parameter, a field or a value on the stack can hold, as far as the code tells. While code is read, they are
/// only linked with each other; <see cref="Spellings"/> follows the links afterwards.
/// </summary>
sealed class Strings
{
    /// <summary>Stands in a spelling for a part that is only known while the game runs.</summary>
    public const string ANY = "*";

    static readonly Spelling[] unknown = [new(ANY, "")];

    readonly List<Strings> sources = [];
    Strings[]? parts;
    Spelling[]? spellings;

    /// <summary>A string, with the file and line where it is written.</summary>
    public readonly record struct Spelling(string Text, string Place);

    /// <summary>The string, if it is written out at this place; null otherwise.</summary>
    public string? Written { get; private init; }

    /// <summary>A string that is written out. An empty one counts as unknown, since fields hold it until a file fills them.</summary>
    public static Strings Literal(string text, string place) => new() { Written = text, spellings = text.Length == 0 ? unknown : [new(text, place)] };

    public static Strings Joined(IEnumerable<Strings> parts) => new() { parts = [.. parts] };

    public static Strings Either(Strings one, Strings other) => one == other ? one : new() { sources = { one, other } };

    public void Add(Strings source) => sources.Add(source);

    public Spelling[] Spellings()
    {
        if (spellings != null) return spellings;
        // Links that lead back here find this value while the others are followed.
        spellings = unknown;
        if (parts != null) spellings = Join(parts);
        else if (sources.Count > 0) spellings = [.. sources.SelectMany(source => source.Spellings()).Distinct()];
        return spellings;
    }

    /// <summary>Joins the parts of a string. If several vary they are left open, as the code doesn't tell which go together.</summary>
    static Spelling[] Join(Strings[] parts)
    {
        var choices = parts.Select(part => part.Spellings()).ToList();
        if (choices.Count(Varies) > 1) choices = choices.ConvertAll(choice => Varies(choice) ? unknown : choice);
        Spelling[] joined = [new("", "")];
        foreach (var choice in choices)
            joined = [.. from head in joined from tail in choice select new Spelling(head.Text + tail.Text, tail.Place.Length > 0 ? tail.Place : head.Place)];
        return joined;

        static bool Varies(Spelling[] choice) => choice.Length > 1;
    }
}
