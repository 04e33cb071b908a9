namespace Varnok.Protocol;

/// <summary>A product that the shop sells for money, with its contents. Things that last for a while are given in minutes.</summary>
public class PayItemRow
{
    public string? Id;
    public string? ProductId;
    public float Price;
    public int CashCoin;
    public int FreeCoin;
    public int RocketAndButterfly;
    public int Bomb;
    public int Cube;
    public int Eraser;
    public int Scissors;
    public int Hammer;
    public int InfiniteHeart;
    public int InfiniteBoosterRnB;
    public int InfiniteBoosterBomb;
    public int InfiniteBoosterCube;
    public int SeasonCoin;
    public int ArgMin;
    public int ArgMax;
    public string? Costumes;
    public string? ArgsForClient;
    public bool Active;

    public int TotalCoin => CashCoin + FreeCoin;
}
