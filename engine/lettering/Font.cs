namespace Engine;

/// <summary>Families to take letters from, in this order.</summary>
public sealed class Font : EngineObject
{
    static Font? standard;
    LetterSource? plain, bold;

    public bool IsDynamic => true;

    public IReadOnlyList<string> Families { get; internal init; } = [];

    /// <summary>Takes the bold face of each family that has one.</summary>
    public bool Bold { get; internal init; }

    /// <summary>Off: what a machine without any font makes of it.</summary>
    internal bool UsesInstalled { get; init; } = true;

    /// <summary>For texts that name none.</summary>
    internal static Font Standard => standard ??= new() { Name = "Standard", Families = ["BM JUA_TTF", "Dosis", "Noto Sans CJK KR"], Bold = true };

    internal LetterSource Letters(bool inBold) => inBold || Bold
        ? bold ??= new(UsesInstalled ? Families : null, bold: true)
        : plain ??= new(UsesInstalled ? Families : null, bold: false);
}
