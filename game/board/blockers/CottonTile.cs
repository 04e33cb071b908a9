/*
 * Configures an overlay whose hits and levels the base class handles. Its content stays hidden
 * until the last hit deploys it, which is what sets a cherry inside flying.
 */
namespace Varnok;

/// <summary>Cotton that covers a cell and is removed by anything that happens beside it. Cherries hide in it.</summary>
public class CottonTile : ContainableLevelOverlayTile
{
    [TemplatePool("Stage/ObstacleCotton", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public override bool IsHidingContainTile() => true;
    public override bool IsSameKindOfTarget(Tile tile) => tile is CottonTile;

    /// <summary>
    /// Refuses to fall in: it logs a warning and returns false without placing anything, so cotton
    /// must enter through Place or the Deploy that takes only a cell.
    /// </summary>
    public override bool Deploy(PointI cell, PointI from, float initialVelocity, float initialTrip, DropAnimation.Option options)
    {
        EngineConsole.Warning("CottonTile은 이 방법으로 배치할 수 없습니다.");
        return false;
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.E);
        SetMoveType(MoveType.A);
        IsContentMatchable = false;
        SetSounds("CottonTap", "CottonDestroy");
        // The same fragment fills all three entries, so the look doesn't depend on the level.
        FragmentName.AddRange(["CottonTileLv1Fragment", "CottonTileLv1Fragment", "CottonTileLv1Fragment"]);
    }

    [Makes(OverlayTileType.Cotton)]
    static Tile Make(int level, Tile? content) => EntityPool<CottonTile>.SpawnSetup(level, content)!;
}
