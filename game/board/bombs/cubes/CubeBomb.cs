using System.Collections;

namespace Varnok;

/// <summary>The explosion of a colour cube: marks all pieces of one colour with beams, then destroys them one after the other.</summary>
public class CubeBomb : Bomb, IPoolableEntity<PointI>, IPoolableEntity<PointI, TileColor, MatchTestResult>
{
    protected const string POWER_FX = "FX/Template/Fx_cube_power_active_01";
    protected const float WAKING_TIME = 0.2f;

    /// <summary>All beams start within this time, in seconds; when there are few, the longest interval lies between them.</summary>
    const float MARKING_TIME = 1.8f, LONGEST_INTERVAL = 0.15f;
    const float FX_SCALE = 1.2f;

    /// <summary>Indexed by TileColor.</summary>
    static readonly (string Fx, Color Color)[] looks =
    [
        ("FX/Template/Fx_cube_change_red", new Color32(246, 18, 0)),
        ("FX/Template/Fx_cube_change_green", new Color32(65, 255, 0)),
        ("FX/Template/Fx_cube_change_yellow", new Color32(255, 213, 22)),
        ("FX/Template/Fx_cube_change_blue", new Color32(0, 90, 255)),
        ("FX/Template/Fx_cube_change_sky", new Color32(0, 222, 255)),
        ("FX/Template/Fx_cube_change_magenta", new Color32(255, 67, 221)),
    ];

    readonly Dictionary<PointI, FXPlayer> marks = [];

    [Injection] readonly TileCounter tileCounter = null!;

    /// <summary>The match that the other piece made when it was swapped with the cube.</summary>
    MatchTestResult result;

    public override bool IsColorCube => true;
    public override bool HoldsBackSupply => true;

    public TileColor TileColor { get; protected set; }

    /// <summary>The cells of the pieces with the cube's colour, the oldest piece first.</summary>
    protected List<PointI> TargetCells { get; } = [];

    /// <summary>Sets up a cube that was set off without a swap; it clears a random colour of the board.</summary>
    public bool Setup(PointI cell)
    {
        BeginSetup();
        TileColor = tileCounter.PickRandomColor(FindRunningColors());
        return EndSetup(cell, sound: null);
    }

    /// <param name="otherResult">The match that the other piece made; if it earned a bomb, the cube leaves that bomb behind.</param>
    public bool Setup(PointI cell, TileColor color, MatchTestResult otherResult)
    {
        BeginSetup();
        TileColor = color;
        result = otherResult;
        return EndSetup(cell, sound: null);
    }

    /// <summary>Returns the colours that other cubes are clearing at the moment.</summary>
    public static HashSet<TileColor> FindRunningColors() => [.. EntitySystem.GetSnapshotList<CubeBomb>().Select(cube => cube.TileColor)];

    protected TileColor PickMostColor() => tileCounter.PickMostColorByColorOrder(FindRunningColors());

    protected override void OnBeforeExecute()
    {
        AddDestroyableUsedBomb(Cell);
        Lock(Cell);
        var probe = EntityPool<ColorTile>.SpawnSetup(TileColor)!;
        foreach (var tile in EntitySystem.GetSnapshotList<Tile>())
        {
            if (!tile.IsActive() || Grid.IsLocked(tile.Cell, this) || !tile.IsSameKindOfTarget(probe)) continue;
            Lock(tile.Cell);
            TargetCells.AddIfNotExist(tile.Cell);
        }
        probe.Cleanup();
    }

    protected override IEnumerator OnExecuting()
    {
        var interval = Math.Min(MARKING_TIME / Math.Max(TargetCells.Count, 1), LONGEST_INTERVAL);
        yield return Awake();
        // A marker may remove its cell from the list, but only after its beam has flown, when all have been started.
        for (var i = 0; i < TargetCells.Count; i++) StartErrand(AddMarker(TargetCells[i], interval * i));
        yield return WaitFor.GameSeconds(2.1f);

        StageDirectorModule.PlayVoice("LetsGo");
        yield return WaitFor.GameSeconds(0.3f);

        var (fx, color) = looks[(int)TileColor];
        TileLight.Flash(Cell, color, minRange: 3, maxRange: 6, lifeTime: 1.5f, delay: 0, intensity: 1.2f);
        FXPlayer.PlayOneShot(fx, Coordinates.CellToWorld(Cell), time: 1, angle: 0, FX_SCALE, "2DRoot");
        yield return WaitFor.GameSeconds(0.5f);
        yield return WaitForErrands();

        ShowChange(Cell);
        NotifyBursted();
        DestroyTile(Cell, Tile.DestroyAnimation.None, unlock: true);
        yield return TakeTargets(interval / 2);
    }

    /// <summary>Waits until the cube rests, and shows its effect in place of the piece.</summary>
    protected virtual IEnumerator Awake()
    {
        yield return Wait(Cell);
        ShowPower(FX_SCALE);
        yield return WaitFor.GameSeconds(WAKING_TIME);
    }

    protected FXPlayer? ShowPower(float scale)
    {
        Grid.GetTile<BombTile>(Cell)?.View.Node.SetActive(false);
        new CubeTileLight().Setup(new(Cell.ToVector2(), Range: new(3, 6), LifeTime: 3.8f, Delay: 0));
        SoundModule.PlaySound("CubeMatchBegin");
        TriggerBoomHaptic(0);
        return FXPlayer.PlayOneShot(POWER_FX, Coordinates.CellToWorld(Cell), time: 4.5f, angle: 0, scale, "2DRoot");
    }

    protected virtual IEnumerator AddMarker(PointI cell, float delay)
    {
        yield return Aim(cell, delay, looks[(int)TileColor].Color);
        Mark(cell);
    }

    protected IEnumerator Aim(PointI cell, float delay, Color color)
    {
        yield return WaitFor.GameSeconds(delay);
        yield return ShootLaser(cell, color, baseTime: 0.2f, secondsPerUnit: 0.015f);
    }

    protected void Mark(PointI cell)
    {
        marks[cell] = HoldEffect(MARK_FX, cell);
        Grid.GetTile(cell)?.Animator.PlayTrembleInfinity();
    }

    /// <summary>Destroys the piece of a marked cell, or replaces it with the bomb that the swap has earned.</summary>
    protected virtual void Take(PointI cell)
    {
        ShowChange(cell);
        if (result is not { Success: true, BombType: not BombType.None } || result.Origin != cell)
        {
            DestroyTile(cell, Tile.DestroyAnimation.Fade, unlock: true);
            return;
        }
        DestroyTile(cell, Tile.DestroyAnimation.None, unlock: false);
        if (Grid.IsEmpty(cell)) BombTile.Spawn(result.BombType).Deploy(cell);
        Unlock(cell);
    }

    protected static void ShowChange(PointI cell) =>
        FXPlayer.PlayOneShot("FX/Template/Fx_cube_change_01", Coordinates.CellToWorld(cell), time: 1, angle: 0, FX_SCALE, "2DRoot");

    protected override void OnCleanup()
    {
        base.OnCleanup();
        marks.Clear();
        TargetCells.Clear();
        result = default;
    }

    IEnumerator TakeTargets(float interval)
    {
        var next = Time.Now;
        foreach (var cell in TargetCells)
        {
            while (!TimeEx.HasCome(next)) yield return WaitFor.Update();
            if (marks.Remove(cell, out var mark)) ReleaseEffect(mark);
            // In any other state, a piece waits for the end of its animation, which must not be stopped.
            if (Grid.GetTile(cell) is { CurrentState: Tile.State.Idle } tile) tile.Animator.StopAll();
            SoundModule.PlaySound("ElementMatch_comp");
            TriggerBoomHaptic(0);
            Take(cell);
            next += interval;
        }
    }
}
