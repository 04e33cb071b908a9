/*
 * Keeps an iced piece and its ice together by copying the view position of the ice to the piece in
 * each update, while the level logic comes from the base class.
 */
namespace Varnok;

/// <summary>Ice around a piece. It falls together with the piece, which can still be matched.</summary>
public class IceTile : ContainableLevelOverlayTile
{
    [TemplatePool("Stage/ObstacleIce", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public override void Update()
    {
        base.Update();
        // The copy follows the base update, so the piece gets the position that the ice has after
        // it. An empty or breaking ice moves nothing.
        if (ContainTileRaw != null && CurrentState != State.Destroying) ContainTileRaw.View.PositionRaw = View.PositionRaw;
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.B);
        SetMoveType(MoveType.B);
        IsContentMatchable = true;
        SetTapTremble(true);
        SetSounds("IceTap", "IceBreak");
        FragmentName.AddRange(["IceTileLv1Fragment", "IceTileLv1Fragment", "IceTileLv1Fragment"]);
    }

    [Makes(OverlayTileType.Ice)]
    static Tile Make(int level, Tile? content) => EntityPool<IceTile>.SpawnSetup(level, content)!;
}
