/*
 * Adds only effects and creation to the shared balloon behaviour.
 */
namespace Varnok;

/// <summary>A balloon that only pops; the bomb balloon also explodes.</summary>
public class BalloonTile : BalloonTileBase
{
    [TemplatePool("Tile/BalloonTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    /// <summary>
    /// Skipped by the last hit: from level 2, the first hit leaves 1 and plays this, the second
    /// reaches 0 and pops the balloon.
    /// </summary>
    protected override void OnLevelDown() => PlayFx("FX/Template/Fx_balloon_ribbon_hit_01");
    protected override void OnDestroyedBegin() => PlayFx("FX/Template/Fx_balloon_hit_01");

    [Makes(CellType.Balloon)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<BalloonTile>.SpawnSetup(stageData.GetLevel(cell))!;

    [Makes(SummonType.Balloon)]
    static Tile Summon(SummonElement element) => EntityPool<BalloonTile>.SpawnSetup(element.Level)!;
}
