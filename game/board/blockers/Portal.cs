namespace Varnok;

/// <summary>Moves falling pieces from one cell to another, one at a time and without changing their speed.</summary>
public class Portal : ResettableEntity<PortalInfo>
{
    const string PARENT = "2DRoot/Stage";
    const float FX_TIME = 0.5f;

    /// <summary>The distance from the middle of a cell to the opening of the portal, in world units.</summary>
    const float MOUTH_DISTANCE = 0.85f;

    readonly Warped warpedMsg = new();

    [TemplatePool("Stage/PortalIn", PARENT)] readonly Transform portalInTr = null!;
    [TemplatePool("Stage/PortalOut", PARENT)] readonly Transform portalOutTr = null!;
    [TemplatePool("FX/Template/FX_portal_01", PARENT)] readonly Transform inMouthTr = null!;
    [TemplatePool("FX/Template/FX_portal_02", PARENT)] readonly Transform outMouthTr = null!;
    [Injection] readonly Grid grid = null!;
    [Injection] readonly Gravity gravity = null!;
    [Injection] readonly Stage stage = null!;

    Tile? warpTile;

    public enum State
    {
        /// <summary>No piece can pass, because the exit is taken or the game is paused.</summary>
        Sleep,

        /// <summary>The next piece that lands in the entrance passes through.</summary>
        Ready,
        Warp,
    }

    public class Setuped : MessageBase
    {
        public Portal Portal = null!;
    }

    /// <summary>Sent when a piece has entered the portal.</summary>
    public class Warped : MessageBase
    {
        public PointI WarpIn;
    }

    public PortalInfo Info { get; private set; } = new();
    public State CurrentState { get; private set; }

    /// <summary>Whether no piece is on its way through the portal or about to enter it.</summary>
    public bool IsSleepOrReady => CurrentState != State.Warp && !(IsPortalOutAvailable() && IsContainDroppableTile());

    /// <summary>Whether a piece that can pass is in the entrance or falling into it.</summary>
    public bool IsContainDroppableTile() => GetPortalInTile() != null;

    /// <summary>Returns the piece in the entrance that may pass; null for none. A bomb that was set off stays, as it explodes.</summary>
    public Tile? GetPortalInTile() =>
        !grid.IsLocked(Info.In)
        && grid.GetTile(Info.In, allowNotActive: true) is { CurrentState: not Tile.State.Destroying } tile and not BombTile { IsUsed: true }
        && tile.IsDroppable() && tile.IsDeployed()
            ? tile
            : null;

    public bool IsPortalOutAvailable() => grid.IsEmpty(Info.Out) && !grid.IsLocked(Info.Out);

    public override void Update()
    {
        // The exit must be checked in every frame, because its supply depends on a cell far away from it.
        gravity.UpdateCell(Info.Out);
        SwitchReadyOrWarp();
    }

    protected override bool OnSetup(PortalInfo info)
    {
        Info = info;
        CurrentState = State.Sleep;
        Show(portalInTr, info.In, 0);
        Show(portalOutTr, info.Out, 0);
        Show(inMouthTr, info.In, MOUTH_DISTANCE);
        Show(outMouthTr, info.Out, -MOUTH_DISTANCE);
        new Setuped { Portal = this }.Dispatch();
        return true;
    }

    protected override void OnCleanup() => warpTile = null;

    /// <param name="distance">The distance from the middle of the cell, in the direction in which pieces fall.</param>
    void Show(Transform part, PointI cell, float distance)
    {
        var dir = gravity.GetGravityDir(cell);
        part.LocalPosition = Coordinates.CellToWorld(cell) + distance * new Vector3(dir.x, -dir.y, 0);
        part.LocalEuler = new(0, 0, GetRotation(cell));
        part.Node.SetActive(true);
    }

    float GetRotation(PointI cell) => Coordinates.GetAngle(PointI.Bottom, gravity.GetGravityDir(cell));

    void SwitchReadyOrWarp()
    {
        if (CurrentState == State.Warp) return;
        CurrentState = !stage.IsPaused && IsPortalOutAvailable() ? State.Ready : State.Sleep;
        var tile = CurrentState == State.Ready ? GetPortalInTile() : null;
        // While the cell is switched off, a piece that only passes through can't match there.
        if (tile?.CurrentState == Tile.State.Drop) grid.DeactivateCell(Info.In, this);
        else grid.ActivateCell(Info.In, this);
        if (tile != null && (tile.IsKindOfIdleState() || tile.CurrentState == Tile.State.DropWait)) BeginWarp(tile);
    }

    void BeginWarp(Tile tile)
    {
        CurrentState = State.Warp;
        warpTile = tile;
        grid.Lock(Info.Out, this);
        SoundModule.PlaySound("PortalTeleport");
        var fall = tile.Animator.Find<DropAnimation>();
        tile.Isolate();
        tile.Animator.OverrideReceiver = this;
        tile.Animator.PlayDrop(
            Coordinates.CellToWorld(Info.In + gravity.GetGravityDir(Info.In)), fall?.Velocity ?? StageOptions.InitialVeloecity, fall?.ExcessTrip ?? 0,
            DropAnimation.Option.FadeOut | DropAnimation.Option.ZoomOut);
        warpedMsg.WarpIn = Info.In;
        warpedMsg.Dispatch();
    }

    void EndWarp(Tile tile, DropAnimation fall)
    {
        FXPlayer.PlayOneShot("FX/Template/FX_portal_01_in", inMouthTr.LocalPosition, FX_TIME, GetRotation(Info.In), "2DRoot");
        FXPlayer.PlayOneShot("FX/Template/FX_portal_02_out", outMouthTr.LocalPosition, FX_TIME, GetRotation(Info.Out), "2DRoot");
        // The exit is unlocked only after the piece has entered it, or another piece could take the cell.
        tile.Deploy(
            Info.Out, Info.Out - gravity.GetGravityDir(Info.Out), fall.Velocity, fall.ExcessTrip, DropAnimation.Option.FadeIn | DropAnimation.Option.ZoomIn);
        grid.Unlock(Info.Out, this);
        warpTile = null;
        CurrentState = State.Sleep;
    }

    [Handler]
    void Handler(TileAnimator.Completed msg)
    {
        if (warpTile != null && msg.Animation is DropAnimation fall) EndWarp(warpTile, fall);
    }

    [Handler]
    void Handler(Tile.BeginDrop msg)
    {
        if (msg.Cell == Info.In || msg.FromCell == Info.In) SwitchReadyOrWarp();
    }

    /// <summary>Lets a piece that has just landed pass at once; a frame later it would have lost its speed.</summary>
    [Handler]
    void Handler(Tile.Dropped msg)
    {
        if (msg.Cell == Info.In) SwitchReadyOrWarp();
    }

    [Handler] void Handler(Stage.Paused msg) => SwitchReadyOrWarp();
}
