namespace Varnok;

public class DailyRewardTable : GameTable<DailyRewardRow>;

/// <summary>What one day of a reward table brings; unlimited things in minutes.</summary>
public class DailyRewardRow : TableRow
{
    /// <summary>"New" for the first days, then "A", "B" or "C".</summary>
    public string Table = "";
    public int DayNumber;
    public int FreeCoin;
    public int Eraser;
    public int RocketAndButterfly;
    public int Bomb;
    public int Cube;
    public int Scissors;
    public int Hammer;
    public int EventTicket;
    public int SeasonCoin;
    public string Costume = "";
    public int InfiniteHeart;
    public int InfiniteBoosterRnB;
    public int InfiniteBoosterBomb;
    public int InfiniteBoosterCube;
}
