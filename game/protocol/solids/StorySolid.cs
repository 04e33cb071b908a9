namespace Varnok.Protocol;

/// <summary>The server's copy of how far the player has come in the story.</summary>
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
