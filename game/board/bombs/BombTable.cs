namespace Varnok;

/// <summary>
/// The explosion for each type of bomb and for each pair of types. A new type needs a row here, and one in <see cref="AutoPlay"/>, which
/// predicts the cells that each explosion hits.
/// </summary>
static class BombTable
{
    public static Bomb? Spawn(IBombSpawnable spawner, BombType type, PointI cell) => type switch
    {
        BombType.Homing => Bomb<HomingBomb>.Spawn(spawner, cell),
        BombType.Horizontal => Bomb<HorizontalBomb>.Spawn(spawner, cell),
        BombType.Vertical => Bomb<VerticalBomb>.Spawn(spawner, cell),
        BombType.Round => Bomb<RoundBomb>.Spawn(spawner, cell),
        BombType.Cube => Bomb<CubeBomb>.Spawn(spawner, cell),
        _ => null,
    };

    /// <summary>Starts the common explosion of two bombs, in the cell of the first one. Both must have been marked as used.</summary>
    public static Bomb? SpawnCombination(IBombSpawnable spawner, BombTile tile, BombTile otherTile)
    {
        var (cell, other) = (tile.Cell, otherTile.Cell);
        return (tile.BombType, otherTile.BombType) switch
        {
            (BombType.None, _) or (_, BombType.None) => null,
            (BombType.Cube, BombType.Cube) => Bomb<NewClearBomb>.Spawn(spawner, cell, other),
            (BombType.Cube, _) or (_, BombType.Cube) => Bomb<CombinedCubeBomb>.Spawn(spawner, cell, other, PartnerOf(BombType.Cube)),
            (BombType.Homing, BombType.Homing) => Bomb<MultiHomingBomb>.Spawn(spawner, cell, other),
            (BombType.Homing, _) or (_, BombType.Homing) => Bomb<CombinedHomingBomb>.Spawn(spawner, cell, other, PartnerOf(BombType.Homing)),
            (BombType.Round, BombType.Round) => Bomb<DoubleRoundBomb>.Spawn(spawner, cell, other),
            (BombType.Round, _) or (_, BombType.Round) => Bomb<LargeCrossBomb>.Spawn(spawner, cell, other),
            _ => Bomb<CrossBomb>.Spawn(spawner, cell, other),
        };

        BombType PartnerOf(BombType type) => tile.BombType == type ? otherTile.BombType : tile.BombType;
    }
}
