namespace Engine;

/// <summary>The font families that a text takes its letters from, the first one that has a letter first.</summary>
public sealed class Font : EngineObject
{
    static Font? standard;
    LetterSource? plain, bold;

    public bool IsDynamic => true;

    public IReadOnlyList<string> Families { get; internal init; } = [];

    /// <summary>Whether each family's bold face is used where it has one.</summary>
    public bool Bold { get; internal init; }

    /// <summary>Whether fonts are looked for at all; off for tests of a machine without any font.</summary>
    internal bool UsesInstalled { get; init; } = true;

    /// <summary>The font of texts that name none.</summary>
    internal static Font Standard => standard ??= new() { Name = "Standard", Families = ["BM JUA_TTF", "Dosis", "Noto Sans CJK KR"], Bold = true };

    internal LetterSource Letters(bool inBold) => inBold || Bold
        ? bold ??= new(UsesInstalled ? Families : null, bold: true)
        : plain ??= new(UsesInstalled ? Families : null, bold: false);
}
