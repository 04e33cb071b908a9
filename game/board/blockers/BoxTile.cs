/*
 * Supplies only the settings of a box; the base class lowers the level with each hit and puts the
 * content on the board after the last.
 */
namespace Varnok;

/// <summary>A box that is opened by matches and cubes beside it, and hides what is inside.</summary>
public class BoxTile : ContainableLevelOverlayTile
{
    [TemplatePool("Stage/ObstacleBox", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public override bool IsHidingContainTile() => true;
    public override bool IsSameKindOfTarget(Tile tile) => tile is BoxTile;

    /// <summary>
    /// Runs before Setup assigns Level and the content, so neither holds this box's values yet.
    /// </summary>
    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.D);
        SetMoveType(MoveType.A);
        // Makes IsMatchable false whatever lies inside.
        IsContentMatchable = false;
        SetTapTremble(true);
        SetSounds("BoxTap", "BoxDestroy");
        FragmentName.AddRange(["BoxTileLv1Fragment", "BoxTileLv2Fragment", "BoxTileLv3Fragment"]);
    }

    [Makes(OverlayTileType.Box)]
    static Tile Make(int level, Tile? content) => EntityPool<BoxTile>.SpawnSetup(level, content)!;
}
