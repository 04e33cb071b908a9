namespace Varnok;

public class ClearRewardTable : GameTable<ClearRewardRow>;

/// <summary>What clearing an episode of the story brings.</summary>
public class ClearRewardRow : TableRow
{
    public int ChapterNum;
    public int EpisodeNum;
    public int Coin;
    public List<string> Item = [];
}
