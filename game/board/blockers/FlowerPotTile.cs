namespace Varnok;

/// <summary>A flower pot that stays in its place and blooms when bombs have hit it often enough. Now and then it drops petals.</summary>
public class FlowerPotTile : LevelTile, IPoolableEntity<int>
{
    const string IDLE_FX = "FX/Template/Fx_flowerpot_idle_01";
    const string CHANGE_FX = "FX/Template/Fx_flowerpot_change_01";
    const float CHANGE_FX_TIME = 1;
    const float IDLE_FX_TIME = 5;
    const float IDLE_FX_WAIT_MAX_TIME = 5;

    readonly Action forgetIdleFx;

    [SceneObject("UIRoot/Camera")] readonly Camera interfaceCamera = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera boardCamera = null!;
    FXPlayer? idleFx;
    float idleFxWaitTime;

    public FlowerPotTile() => forgetIdleFx = () => idleFx = null;

    [TemplatePool("Tile/FlowerPotTile", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public bool Setup(int level) => SetupWithLevel(level);

    public override bool IsSameKindOfTarget(Tile tile) => tile is FlowerPotTile;
    public override bool IsCollectingTile() => CollectableObjective.IsAnyCollecting(this);

    protected override void OnSetup()
    {
        base.OnSetup();
        SetHitCase(HitType.B);
        SetMoveType(MoveType.A);
        SetTapAndHit("FlowerPotTap", "FlowerPotDestroy");
        DrawIdleWait();
    }

    protected override void OnCleanup()
    {
        base.OnCleanup();
        idleFx?.Cleanup();
    }

    protected override void OnIdleUpdating()
    {
        if (idleFx != null) return;
        idleFxWaitTime -= Time.Delta;
        if (idleFxWaitTime < 0) PlayIdleFx();
    }

    protected override void OnPlayTap()
    {
        if (idleFx == null) PlayIdleFx();
    }

    protected override void OnLevelDown() => PlayChangeFx(Coordinates.CellToWorld(Cell), "2DRoot");

    /// <summary>Shows the last petals on the interface, where the pot itself flies to the goal panel.</summary>
    protected override void OnDestroyedBegin()
    {
        if (PlayChangeFx(Vector3.Zero, "UIRoot/StageEffectCanvas") is not { Fx: { } fx } player) return;
        var ownLayer = fx.Node.Layer;
        fx.SetLayer("UI", recursive: true);
        fx.Position = interfaceCamera.ViewportToWorld(boardCamera.WorldToViewport(Coordinates.CellToWorld(Cell)));
        // The pool may use the same effect on the board later, so it gets its own layer back.
        player.SetActionOnCleanup(() => fx.SetLayer(ownLayer, recursive: true));
    }

    static FXPlayer? PlayChangeFx(Vector3 position, string parent) =>
        FXPlayer.PlayOneShot(CHANGE_FX, position, CHANGE_FX_TIME, angle: 0, scale: 1.2f, parent);

    void PlayIdleFx()
    {
        idleFx = FXPlayer.PlayOneShot(IDLE_FX, Coordinates.CellToWorld(Cell), IDLE_FX_TIME, angle: 0, scale: 1.5f, "2DRoot");
        idleFx?.SetActionOnCleanup(forgetIdleFx);
        DrawIdleWait();
    }

    void DrawIdleWait() => idleFxWaitTime = EngineRandom.ForLooks.Range(0, IDLE_FX_WAIT_MAX_TIME);

    [Makes(CellType.FlowerPot)]
    static Tile Make(StageData stageData, PointI cell) => EntityPool<FlowerPotTile>.SpawnSetup(stageData.GetLevel(cell))!;
}
