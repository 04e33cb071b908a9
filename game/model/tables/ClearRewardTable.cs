namespace Varnok;

public class ClearRewardTable : GameTable<ClearRewardRow>;

/// <summary>The reward for clearing an episode of the story.</summary>
public class ClearRewardRow : TableRow
{
    public int ChapterNum;
    public int EpisodeNum;
    public int Coin;
    public List<string> Item = [];
}
