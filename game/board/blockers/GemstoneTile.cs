namespace Varnok;

/// <summary>A gemstone in rock. It falls and is swapped like a coloured piece, but only bombs break the rock.</summary>
public class GemstoneTile : LevelTile, IPoolableEntity<int>
{
    [TemplatePool("Tile/GemstoneTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public bool Setup(int level) => SetupWithLevel(level);

    public override bool IsSameKindOfTarget(Tile tile) => tile is GemstoneTile;

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.B);
        SetMoveType(MoveType.C);
        SetTapAndHit("GemstoneTap", "GemstoneDestroy");
        // The stone without rock leaves no debris.
        FragmentName.AddRange(["", "GemstoneTileLv2Fragment", "GemstoneTileLv3Fragment"]);
    }

    [Makes(CellType.Gemstone)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<GemstoneTile>.SpawnSetup(stageData.GetLevel(cell))!;

    [Makes(SummonType.Gemstone)]
    static Tile Summon(SummonElement element) => EntityPool<GemstoneTile>.SpawnSetup(element.Level)!;
}
