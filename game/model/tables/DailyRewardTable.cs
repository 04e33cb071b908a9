namespace Varnok;

public class DailyRewardTable : GameTable<DailyRewardRow>;

/// <summary>The gifts of one day in a table of daily rewards. Things that last for a while are given in minutes.</summary>
public class DailyRewardRow : TableRow
{
    /// <summary>The name of the table: "New" for a player's first days, then "A", "B" or "C".</summary>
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
