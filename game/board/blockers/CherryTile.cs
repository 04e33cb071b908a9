/*
 * Waits as the content of an overlay, where it is only placed. When the overlay ends, it deploys
 * the cherry, which destroys itself at once.
 */
namespace Varnok;

/// <summary>A cherry that hides in cotton and flies off as soon as the cotton is gone.</summary>
public class CherryTile : Tile, IPoolableEntity
{
    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    protected override bool EndsWithItsOverlay => true;

    public bool Setup()
    {
        BeginSetup();
        OnSetup();
        SetHitCase(HitType.A);
        SetMoveType(MoveType.A);
        View.SetSprite("Tile/cherry");
        View.SetSortingOrder(StageSortingOrder.Tile);
        return EndSetupUnplaced();
    }

    public override bool IsSameKindOfTarget(Tile tile) => tile is CherryTile;

    /// <summary>
    /// Returns true although the cherry is already being destroyed and may be back in its pool; a
    /// caller must compare LifeNumber before using it again.
    /// </summary>
    public override bool Deploy(PointI cell)
    {
        if (!base.Deploy(cell)) return false;
        Destroy(this, DestroyType.Self, DestroyAnimation.None);
        return true;
    }

    [Makes(CellType.Cherry)]
    static Tile Make(StageData stageData, PointI cell)
    {
        // A wrong stage is only logged; the cherry is made all the same.
        if (stageData.GetOverlayInfo(cell, OverlayTileType.Cotton) == null)
            EngineConsole.Error($"Cherry 타일이 Cotton 타입이 아닌 곳에 사용됨 {cell.x},{cell.y}");
        return EntityPool<CherryTile>.SpawnSetup()!;
    }
}
