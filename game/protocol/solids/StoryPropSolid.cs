namespace Varnok.Protocol;

/// <summary>The server's copy of what the story has changed about the town's props.</summary>
public class StoryPropSolid : DataSolid
{
    public Dictionary<string, List<PropChangeData>> PropChangeHistory = [];
}
