namespace Varnok.Protocol;

/// <summary>Kinds of things that the server hands out; the numbers travel and are saved.</summary>
public enum ServerItemType
{
    Coin, Heart, InfiniteHeart, BoosterRocketAndButterfly, BoosterBomb, BoosterCube, Eraser, NoMeaningYet, EventTicket, Star, Costume,
    CashCoin, FreeCoin, None, Scissors, Hammer, InfiniteBoosterRnB, InfiniteBoosterBomb, InfiniteBoosterCube, SeasonCoin, Mannequin
}
