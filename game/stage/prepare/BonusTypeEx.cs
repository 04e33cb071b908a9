namespace Varnok;

public static class BonusTypeEx
{
    public static bool IsHighValueBonus(this BonusType type) => type is BonusType.Turn5 or BonusType.Cube;

    /// <summary>Returns the number of moves that the bonus gives; 0 for a bonus that is a piece.</summary>
    public static int GetMoves(this BonusType type) => type switch { BonusType.Turn3 => 3, BonusType.Turn5 => 5, _ => 0 };
}
