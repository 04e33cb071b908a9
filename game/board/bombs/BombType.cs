namespace Varnok;

public enum BombType { None, Homing, Horizontal, Vertical, Round, Cube }

public static class BombTypeEx
{
    /// <summary>Which bomb is worth more: 1 the second, -1 the first. Both line bombs are worth the same.</summary>
    public static int Compare(BombType x, BombType y) => Math.Sign(RankOf(y) - RankOf(x));

    static int RankOf(BombType type) => type switch
    {
        BombType.None => 0,
        BombType.Homing => 1,
        BombType.Horizontal or BombType.Vertical => 2,
        BombType.Round => 3,
        _ => 4,
    };
}
