namespace Varnok.Model;

/// <summary>When a chapter of the story was cleared, and what everybody wore.</summary>
public class StoryClearData
{
    public string? StoryId;
    public DateTime ClearTime;
    public Dictionary<string, List<CostumeItem>> CharacterCostumes = [];
}
