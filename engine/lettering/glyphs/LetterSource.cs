namespace Engine;

/// <summary>Finds characters in the first family that has them, else in any installed font; none when the families are null.</summary>
internal sealed class LetterSource(IReadOnlyList<string>? families, bool bold)
{
    readonly Letter?[] common = new Letter?[256];
    readonly Dictionary<int, Letter> others = [];

    public Letter this[int character]
    {
        get
        {
            if (character < common.Length) return common[character] ??= Find(character);
            if (!others.TryGetValue(character, out var letter)) others[character] = letter = Find(character);
            return letter;
        }
    }

    Letter Find(int character)
    {
        foreach (var family in families ?? [])
            if (FontFace.Find(family, bold)?.Find(character) is { } letter)
                return letter;
        var other = families == null ? null : FontFace.FindFor(character, bold)?.Find(character);
        return other ?? new() { Advance = LineBreaks.IsWide(character) ? 1 : 0.5f };
    }
}
