namespace Varnok.Protocol;

/// <summary>What the story has done to the town's props.</summary>
public class StoryPropSolid : DataSolid
{
    public Dictionary<string, List<PropChangeData>> PropChangeHistory = [];
}
