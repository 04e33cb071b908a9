namespace Varnok;

/// <summary>The referee: turns fingers into moves, and says what follows.</summary>
public partial class Judge : ResettableEntity, IBombSpawnable
{
    public static bool IsColorTileDestroyedByMatch(Tile tile, DestroyType destoryType) => tile is ColorTile && destoryType == DestroyType.Match;
    public static bool IsColorTileDestroyedByBomb(Tile tile, DestroyType destoryType) => tile is ColorTile && destoryType == DestroyType.Bomb;
    public static bool IsRocketTile(Tile tile) => tile is BombTile { BombType: BombType.Horizontal or BombType.Vertical };

    public static bool IsColorTileDestoryedByCube(Tile tile, EntityBase? orderEntity, DestroyType destoryType) =>
        destoryType == DestroyType.Bomb && orderEntity is Bomb { IsColorCube: true } && tile is ColorTile or BombTile { BombType: BombType.Cube };

    /// <summary>Something stands there that can be swapped, or nothing does.</summary>
    public bool IsSwapable(PointI cell) => false;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
