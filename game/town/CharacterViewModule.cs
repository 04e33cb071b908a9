namespace Varnok;

/// <summary>Everybody who stands in the town.</summary>
public class CharacterViewModule : Module
{
    readonly List<Character> characters = [];

    public List<Character> GetCharacters() => characters;
}
