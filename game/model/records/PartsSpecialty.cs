namespace Varnok;

/// <summary>What is special about a piece of clothing; the table names these, joined by "|".</summary>
[Flags]
public enum PartsSpecialty
{
    None = 0,
    HighHeels = 1,

    /// <summary>Only for the character it was made for.</summary>
    Exclusive = 2,

    /// <summary>A jacket that hides parts of the pants; each set hides its own.</summary>
    OnePiece1 = 4,
    OnePiece2 = 8,
    OnePiece3 = 16,
    OnePiece4 = 32,
    OnePiece5 = 64
}
