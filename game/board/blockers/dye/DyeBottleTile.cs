/*
 * Puts a piece with a level on the board that starts a DyeBottleBomb in its own cell when its
 * destruction ends.
 */
namespace Varnok;

/// <summary>A bottle that explodes with its last hit and dyes all cells that the explosion clears.</summary>
public class DyeBottleTile : LevelTile, IPoolableEntity<int>, IBombSpawnable
{
    [TemplatePool("Tile/DyeBottleTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public bool Setup(int level) => SetupWithLevel(level);

    public override bool IsSameKindOfTarget(Tile tile) => tile is DyeBottleTile;

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.D);
        SetMoveType(MoveType.A);
        SetTapAndHit("DyeBottleTap", "DyeBottleDestroy");
    }

    /// <summary>
    /// Dye stains this explosion because of its type as soon as it spawns, so it spreads dye even
    /// where the bottle's cell is undyed.
    /// </summary>
    protected override void OnDestroyedEnd() => Bomb<DyeBottleBomb>.Spawn(this, Cell);

    [Makes(CellType.DyeBottle)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<DyeBottleTile>.SpawnSetup(stageData.GetLevel(cell))!;
}
