/*
 * Runs a hat that loses a level per hit and releases its contents through a bomb. Setup keeps the
 * info from the stage data, and the hit that brings the level to 0 lets OnDestroyedBegin pass it
 * to a MagicianHatBomb. Meanwhile three messages recheck whether the stars should show.
 */
namespace Varnok;

/// <summary>A magician's hat. When its last level is gone, the pieces appear that the stage file has put into it.</summary>
public class MagicianHatTile : LevelTile, IPoolableEntity<MagicianHatInfo, int>, IBombSpawnable
{
    readonly IdleSparkle sparkle = new();

    [Injection] readonly Muffler muffler = null!;

    [TemplatePool("Tile/MagicianHatTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public MagicianHatInfo Info { get; private set; } = null!;

    public bool Setup(MagicianHatInfo info, int level)
    {
        Info = info;
        return SetupWithLevel(level);
    }

    public override bool IsSameKindOfTarget(Tile tile) => tile is MagicianHatTile;

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.D);
        SetMoveType(MoveType.A);
        SetTapAndHit("MagicianHatTap", "MagicianHatDestroy");
        // Must follow the base call, which sets Fade.
        FixedDestoryAnimation = DestroyAnimation.Manual;
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        // The sparkle object lives as long as this pooled hat, so an effect left running would
        // carry over to its next use.
        sparkle.Stop();
    }

    protected override void OnDestroyedBegin() => Bomb<MagicianHatBomb>.Spawn(this, Cell, Info);

    void CheckFx() => sparkle.Check(this, Grid, muffler);

    [Makes(CellType.MagicianHat)]
    static Tile Make(StageData stageData, PointI cell) =>
        EntityPool<MagicianHatTile>.SpawnSetup(stageData.GetMagicianHatInfo(cell) ?? new(), stageData.GetLevel(cell))!;

    [Handler(Filter.This)] void Handler(Deployed msg) => CheckFx();
    [Handler] void Handler(Stage.Stabled msg) => CheckFx();
    [Handler] void Handler(Grid.ActiveAreaChanged msg) => CheckFx();
}
