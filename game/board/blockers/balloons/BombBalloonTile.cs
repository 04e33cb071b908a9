/*
 * Behaves like the plain balloon until it pops, then hands its cell to a BalloonBomb, which does
 * the exploding.
 */
namespace Varnok;

/// <summary>A balloon that explodes when it pops and hits the four cells beside it.</summary>
public class BombBalloonTile : BalloonTileBase, IBombSpawnable
{
    [TemplatePool("Tile/BombBalloonTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    protected override void OnSetup()
    {
        base.OnSetup();
        // Replaces the destroy sound that the base call has just set, so it must come second. Hits
        // that only take a ribbon keep the base sound.
        SetDestroySound("BalloonBombDestroy");
    }

    protected override void OnLevelDown() => PlayFx("FX/Template/Fx_balloon_ribbon_hit_02");
    protected override void OnDestroyedBegin() => PlayFx("FX/Template/Fx_balloon_hit_02");
    /// <summary>
    /// The bomb starts at the end of the destruction, after the pop effect has begun.
    /// </summary>
    protected override void OnDestroyedEnd() => Bomb<BalloonBomb>.Spawn(this, DestroyOrExileCell);

    [Makes(CellType.BombBalloon)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<BombBalloonTile>.SpawnSetup(stageData.GetLevel(cell))!;

    [Makes(SummonType.BombBalloon)]
    static Tile Summon(SummonElement element) => EntityPool<BombBalloonTile>.SpawnSetup(element.Level)!;
}
