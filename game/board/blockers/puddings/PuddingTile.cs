namespace Varnok;

/// <summary>A pudding that falls and is swapped like a coloured piece. Matches beside it eat it, and rockets get stuck in it.</summary>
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
