namespace Varnok;

/// <summary>Which explosion belongs to which bomb, and to which pair of bombs. New kinds get a row.</summary>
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

    /// <summary>Both tiles are used already. The explosion takes place in the first one's cell.</summary>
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
