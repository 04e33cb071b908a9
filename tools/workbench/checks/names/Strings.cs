namespace Workbench;

/// <summary>
/// The strings that a parameter, a field or a value on the stack can hold, as far as the code tells. While code is read these are
/// only linked with each other; <see cref="Spellings"/> follows the links afterwards.
/// </summary>
sealed class Strings
{
    /// <summary>Stands in a spelling for a part that only the running game knows.</summary>
    public const string ANY = "*";

    static readonly Spelling[] unknown = [new(ANY, "")];

    readonly List<Strings> sources = [];
    Strings[]? parts;
    Spelling[]? spellings;

    /// <summary>A string, and the file and line where it is written.</summary>
    public readonly record struct Spelling(string Text, string Place);

    /// <summary>The string itself, where it is written out on the spot.</summary>
    public string? Written { get; private init; }

    /// <summary>An empty string counts as unknown: it is what a field holds until a file fills it.</summary>
    public static Strings Literal(string text, string place) => new() { Written = text, spellings = text.Length == 0 ? unknown : [new(text, place)] };

    public static Strings Joined(IEnumerable<Strings> parts) => new() { parts = [.. parts] };

    public static Strings Either(Strings one, Strings other) => one == other ? one : new() { sources = { one, other } };

    public void Add(Strings source) => sources.Add(source);

    public Spelling[] Spellings()
    {
        if (spellings != null) return spellings;
        // What a circle of links finds when it comes round.
        spellings = unknown;
        if (parts != null) spellings = Join(parts);
        else if (sources.Count > 0) spellings = [.. sources.SelectMany(source => source.Spellings()).Distinct()];
        return spellings;
    }

    /// <summary>Where several parts vary, the code does not tell which go together, so these are left open.</summary>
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
