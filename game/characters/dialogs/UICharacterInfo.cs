namespace Varnok;

/// <summary>The direction in which a character looks.</summary>
public enum UICharacterDirection { Left, Right }

/// <summary>A character that a screen shows, with its direction and clothes.</summary>
public class UICharacterInfo
{
    public string CharacterId = "";
    public UICharacterDirection Direction;
    public List<CostumeItem> Costumes = [];

    /// <summary>Returns another character with the same direction and clothes.</summary>
    public UICharacterInfo MakeClone(string characterId) => new() { CharacterId = characterId, Direction = Direction, Costumes = [.. Costumes] };
}
