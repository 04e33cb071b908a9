namespace Varnok.Protocol;

/// <summary>The server's list of the characters who have appeared, for each region of the town.</summary>
public class StoryCharacterSolid : DataSolid
{
    public Dictionary<string, List<string>> CharacterUnlockInfos = [];
}
