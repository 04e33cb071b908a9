namespace Varnok;

public enum BoosterType { None, LineBomb, RoundBomb, LineAndRoundBomb, CubeBomb, Eraser, Scissors }

/// <summary>An offer to continue a stage that has run out of moves.</summary>
/// <param name="Cost">The price in coins.</param>
/// <param name="BonusAction">The number of moves that the player gets.</param>
/// <param name="BonusBoosters">Bombs that are put on the board, and tools that the player gets with the purchase.</param>
public sealed record ContinueInfo(int Cost, int BonusAction, PurchaseKind Kind, params BoosterType[] BonusBoosters)
{
    const int MOVES_FOR_COINS = 5;

    static readonly ContinueInfo[] offers =
    [
        Priced(PurchaseKind.MoreTurnLv1),
        Priced(PurchaseKind.MoreTurnLv2, BoosterType.LineBomb),
        Priced(PurchaseKind.MoreTurnLv3, BoosterType.RoundBomb, BoosterType.Eraser),
        Priced(PurchaseKind.MoreTurnLv4, BoosterType.RoundBomb, BoosterType.CubeBomb),
        Priced(PurchaseKind.MoreTurnLv5, BoosterType.LineBomb, BoosterType.RoundBomb, BoosterType.CubeBomb),
    ];

    public static ContinueInfo ForAdvert { get; } = new(Cost: 0, BonusAction: 4, Kind: default);

    /// <summary>Returns the offer for a stage that has already been continued this many times.</summary>
    public static ContinueInfo After(int continueCount) => offers[Math.Min(continueCount, offers.Length - 1)];

    public List<BombType> GetBombs() => [.. BonusBoosters.Select(ToBombType).Where(type => type != BombType.None)];

    static ContinueInfo Priced(PurchaseKind kind, params BoosterType[] boosters) => new(CoinPrices.Of(kind), MOVES_FOR_COINS, kind, boosters);

    static BombType ToBombType(BoosterType booster) => booster switch
    {
        BoosterType.LineBomb => RandomEx.CoinToss() ? BombType.Horizontal : BombType.Vertical,
        BoosterType.RoundBomb => BombType.Round,
        BoosterType.CubeBomb => BombType.Cube,
        _ => BombType.None
    };
}
