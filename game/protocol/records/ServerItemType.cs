namespace Varnok.Protocol;

/// <summary>The kinds of things that the server hands out. Messages and saves contain the numbers.</summary>
public enum ServerItemType
{
    Coin, Heart, InfiniteHeart, BoosterRocketAndButterfly, BoosterBomb, BoosterCube, Eraser, NoMeaningYet, EventTicket, Star, Costume,
    CashCoin, FreeCoin, None, Scissors, Hammer, InfiniteBoosterRnB, InfiniteBoosterBomb, InfiniteBoosterCube, SeasonCoin, Mannequin
}
