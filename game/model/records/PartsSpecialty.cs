namespace Varnok;

/// <summary>What is special about a piece of clothing; the table names these, joined by "|".</summary>
[Flags]
public enum PartsSpecialty
{
    None = 0,
    HighHeels = 1,

    /// <summary>A piece that only the character it was made for can wear.</summary>
    Exclusive = 2,

    /// <summary>A jacket that hides parts of the pants. Each of these kinds hides other parts.</summary>
    OnePiece1 = 4,
    OnePiece2 = 8,
    OnePiece3 = 16,
    OnePiece4 = 32,
    OnePiece5 = 64
}
