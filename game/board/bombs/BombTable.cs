namespace Varnok;

/// <summary>Which explosion belongs to which bomb, and to which pair of bombs. New kinds get a row.</summary>
static class BombTable
{
    /// <summary>The first row that fits counts, in either order of the two.</summary>
    static readonly (Func<BombType, bool> One, Func<BombType, bool> Other, Action<IBombSpawnable, BombTile, BombTile> Spawn)[] combinations =
    [
        (type => type == BombType.Round, type => type == BombType.Round, (spawner, tile, other) => Bomb<DoubleRoundBomb>.Spawn(spawner, tile.Cell, other.Cell)),
        (_ => true, _ => true, SpawnBoth),
    ];

    public static Bomb? Spawn(IBombSpawnable spawner, BombType type, PointI cell) => type switch
    {
        BombType.Horizontal => Bomb<HorizontalBomb>.Spawn(spawner, cell),
        BombType.Vertical => Bomb<VerticalBomb>.Spawn(spawner, cell),
        BombType.Homing or BombType.Round or BombType.Cube => Bomb<RoundBomb>.Spawn(spawner, cell),
        _ => null,
    };

    /// <summary>A cube that was swapped with a colour.</summary>
    public static Bomb? SpawnCube(IBombSpawnable spawner, PointI cell, TileColor color, MatchTestResult colorResult) => Spawn(spawner, BombType.Cube, cell);

    /// <summary>Both tiles are used already.</summary>
    public static void SpawnCombination(IBombSpawnable spawner, BombTile tile, BombTile other)
    {
        foreach (var (isOne, isOther, spawn) in combinations)
        {
            if (!(isOne(tile.BombType) && isOther(other.BombType)) && !(isOne(other.BombType) && isOther(tile.BombType))) continue;
            spawn(spawner, tile, other);
            return;
        }
    }

    static void SpawnBoth(IBombSpawnable spawner, BombTile tile, BombTile other)
    {
        Spawn(spawner, tile.BombType, tile.Cell);
        Spawn(spawner, other.BombType, other.Cell);
    }
}
