namespace Varnok;

public enum BoosterType { None, LineBomb, RoundBomb, LineAndRoundBomb, CubeBomb, Eraser, Scissors }

/// <summary>One offer to go on with a play that has run out of moves.</summary>
/// <param name="Cost">In coins.</param>
/// <param name="BonusAction">The moves that it gives.</param>
/// <param name="BonusBoosters">Bombs land on the board; a tool comes with the purchase.</param>
public sealed record ContinueInfo(int Cost, int BonusAction, PurchaseKind Kind, params BoosterType[] BonusBoosters)
{
    static readonly ContinueInfo[] offers =
    [
        new(Cost: 900, BonusAction: 5, PurchaseKind.MoreTurnLv1),
        new(Cost: 1200, BonusAction: 5, PurchaseKind.MoreTurnLv2, BoosterType.LineBomb),
        new(Cost: 2000, BonusAction: 5, PurchaseKind.MoreTurnLv3, BoosterType.RoundBomb, BoosterType.Eraser),
        new(Cost: 2800, BonusAction: 5, PurchaseKind.MoreTurnLv4, BoosterType.RoundBomb, BoosterType.CubeBomb),
        new(Cost: 3300, BonusAction: 5, PurchaseKind.MoreTurnLv5, BoosterType.LineBomb, BoosterType.RoundBomb, BoosterType.CubeBomb),
    ];

    public static ContinueInfo ForAdvert { get; } = new(Cost: 0, BonusAction: 4, Kind: default);

    /// <summary>The offer after so many continues in the same play.</summary>
    public static ContinueInfo After(int continueCount) => offers[Math.Min(continueCount, offers.Length - 1)];

    public List<BombType> GetBombs() => [.. BonusBoosters.Select(ToBombType).Where(type => type != BombType.None)];

    static BombType ToBombType(BoosterType booster) => booster switch
    {
        BoosterType.LineBomb => RandomEx.CoinToss() ? BombType.Horizontal : BombType.Vertical,
        BoosterType.RoundBomb => BombType.Round,
        BoosterType.CubeBomb => BombType.Cube,
        _ => BombType.None
    };
}
