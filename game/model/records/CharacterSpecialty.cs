namespace Varnok;

/// <summary>What is special about a character; the table names these, joined by "|".</summary>
[Flags]
public enum CharacterSpecialty
{
    None = 0,
    HoldPosition = 1,
    Customizable = 2,
    CostumeShareable = 4,
    Mannequin = 8
}
