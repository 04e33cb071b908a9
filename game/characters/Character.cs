/*
 * Holds a character's id, empty until one is assigned, and its specialty.
 */
namespace Varnok;

public partial class Character
{
    public string CharacterId { get; set; } = "";
    public CharacterSpecialty Specialty { get; set; }
}
