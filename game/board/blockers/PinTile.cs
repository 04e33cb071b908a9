/*
 * Sets up a pin as an overlay with levels whose content stays matchable, and draws it in its own
 * overlay sorting group.
 */
namespace Varnok;

/// <summary>A pin that holds a piece in its place. The piece can still be matched.</summary>
public class PinTile : ContainableLevelOverlayTile
{
    [TemplatePool("Stage/ObstaclePin", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    protected override StageSortingOrder SortingOrder => StageSortingOrder.OverlayGroup2;

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.B);
        SetMoveType(MoveType.A);
        IsContentMatchable = true;
        SetTapTremble(true);
        SetSounds("PinTap", "PinDestroy");
        FragmentName.AddRange(["PinTileLv1Fragment", "PinTileLv1Fragment"]);
    }

    /// <summary>
    /// The tap is passed on, so the held piece trembles too; a pin without a piece skips this.
    /// </summary>
    protected override void OnPlayTap() => ContainTileRaw?.Animator.PlayTapTremble(true);

    [Makes(OverlayTileType.Pin)]
    static Tile Make(int level, Tile? content) => EntityPool<PinTile>.SpawnSetup(level, content)!;
}
