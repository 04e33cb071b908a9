namespace Varnok;

/// <summary>Falls and is swapped like a colour, and is eaten by matches beside it. A rocket gets stuck in it.</summary>
public class PuddingTile : LevelTile, IPoolableEntity<int>
{
    [TemplatePool("Tile/PuddingTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public override bool IsStoppingFlights => true;

    public bool Setup(int level) => SetupWithLevel(level);

    public override bool IsSameKindOfTarget(Tile tile) => tile is PuddingTile;

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.C);
        SetMoveType(MoveType.C);
        SetTapAndHit("PuddingTap", "PuddingDestroy");
        FragmentName.AddRange(["PuddingTileLv1Fragment", "PuddingTileLv2Fragment", "PuddingTileLv3Fragment"]);
    }

    [Makes(CellType.Pudding)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<PuddingTile>.SpawnSetup(stageData.GetLevel(cell))!;

    [Makes(SummonType.Pudding)]
    static Tile Summon(SummonElement element) => EntityPool<PuddingTile>.SpawnSetup(element.Level)!;
}
