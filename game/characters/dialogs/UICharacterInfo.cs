namespace Varnok;

/// <summary>Where a character looks.</summary>
public enum UICharacterDirection { Left, Right }

/// <summary>Whom a screen wants to show, and in which clothes.</summary>
public class UICharacterInfo
{
    public string CharacterId = "";
    public UICharacterDirection Direction;
    public List<CostumeItem> Costumes = [];

    /// <summary>Somebody else in the same clothes.</summary>
    public UICharacterInfo MakeClone(string characterId) => new() { CharacterId = characterId, Direction = Direction, Costumes = [.. Costumes] };
}
