namespace Varnok;

public enum BombType { None, Homing, Horizontal, Vertical, Round, Cube }

public static class BombTypeEx
{
    /// <summary>Returns 1 when the second type is worth more, -1 when the first is. Both rocket types are worth the same.</summary>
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
