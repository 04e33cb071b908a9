namespace Varnok;

public enum BoosterType { None, LineBomb, RoundBomb, LineAndRoundBomb, CubeBomb, Eraser, Scissors }

/// <summary>One offer to go on with a play that has run out of moves.</summary>
/// <param name="Cost">In coins.</param>
/// <param name="BonusAction">The moves that it gives.</param>
/// <param name="BonusBoosters">Bombs land on the board; a tool comes with the purchase.</param>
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

    /// <summary>The offer after so many continues in the same play.</summary>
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
