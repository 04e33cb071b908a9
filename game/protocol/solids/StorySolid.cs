namespace Varnok.Protocol;

/// <summary>How far the story has come.</summary>
public class StorySolid : DataSolid
{
    public int CurrentAreaNumber;
    public int CurrentDayNumber;
    public List<string> CompletedDayQuests = [];
    public List<string> CurrentQuests = [];
    public List<string> ReceivedRewards = [];
    public List<string> UnlockedEpisodes = [];
    public List<string> SeenCutscenes = [];
    public Dictionary<int, Dictionary<int, string>> QuestGroups = [];
}
