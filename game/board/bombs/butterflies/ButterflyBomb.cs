using System.Collections;

namespace Varnok;

/// <summary>A butterfly that flies to a cell and hits it, or sets off there the bomb that it carries.</summary>
public class ButterflyBomb : Bomb, IPoolableEntity<PointI, BombType>, IPoolableEntity<PointI, float>
{
    const float TAIL_LENGTH = 1.3f, TRAIL_AFTERGLOW = 0.5f;

    /// <summary>The part of its old angle that the carried bomb keeps in each frame, so that it swings behind the butterfly.</summary>
    const float TAIL_LAG = 0.6f;

    static readonly Color lightColor = new(1, 0.7f, 0.5f);

    readonly ButterflyTileLight light = new();

    [SceneObject("2DRoot/Camera")] readonly Camera camera = null!;
    BombType combinedBomb;
    bool isFlying;

    public abstract class FlightMessageBase : MessageBase
    {
        public ButterflyBomb Bomb = null!;
    }

    /// <summary>Sent when a butterfly sets out to its target.</summary>
    public class FlightStart : FlightMessageBase;

    /// <summary>Sent when a butterfly has arrived, or was stopped on its way.</summary>
    public class FlightEnd : FlightMessageBase;

    /// <summary>Sent when a butterfly is about to set off the bomb that it carries, to decide whether that spreads dye.</summary>
    public class TestSpread : BombMessageBase
    {
        public PointI Target;
    }

    public override bool HoldsBackSupply => true;

    /// <summary>The cell that the butterfly flies to. It is chosen at the start and kept, whatever happens there.</summary>
    public PointI Target { get; private set; }

    /// <summary>The direction in which the butterfly starts, in radians; null when it chooses one itself.</summary>
    public float? StartAngle { get; private set; }

    /// <param name="bombType">The bomb that the butterfly carries; <see cref="BombType.None"/> for none.</param>
    public bool Setup(PointI cell, BombType bombType)
    {
        BeginSetup();
        combinedBomb = bombType;
        light.Setup(new(cell.ToVector2(), lightColor, Range: new(2, 3), Intensity: 1.9f));
        return EndSetup(cell, sound: null);
    }

    public bool Setup(PointI cell, float angle)
    {
        StartAngle = angle;
        return Setup(cell, BombType.None);
    }

    protected override void OnBeforeExecute()
    {
        if (!Scouter.IsActive()) UserRecord.Increase(UserRecordType.UseButterfly, 1);
        var query = new ButterflyControlTower.TargetQuery { Bomb = this };
        var isFound = query.Query();
        // While two cubes lock the whole board, there is no free target.
        if (!isFound) EngineConsole.Info("Target not found...!");
        Target = isFound ? query.TargetCell : Cell;
        isFlying = true;
        new FlightStart { Bomb = this }.Dispatch();
    }

    protected override IEnumerator OnExecuting()
    {
        var mark = HoldEffect(MARK_FX, Target);
        yield return Fly();
        ReleaseEffect(mark);
        SoundModule.PlaySound("ButterflyHit");
        TriggerBoomHaptic(0);
        FXPlayer.PlayOneShot("FX/Template/Fx_airplane_hit_01", Coordinates.CellToWorld(Target), time: 1, angle: 0, scale: 1.2f, "2DRoot");

        if (combinedBomb == BombType.None)
        {
            DestroyTile(Target, Tile.DestroyAnimation.Fade, unlock: true);
            NotifyBursted();
        }
        else
        {
            yield return Wait(Target);
            new TestSpread { Bomb = this, Target = Target }.Dispatch();
            new BombSpawner.Spawn().Dispatch(this, combinedBomb, Target);
        }
        EndFlight();
    }

    protected override void OnCleanup()
    {
        EndFlight();
        base.OnCleanup();
        StartAngle = null;
        light.TurnOff();
    }

    IEnumerator Fly()
    {
        // This is asked only now, because the dye learns of a new explosion after its set-up.
        var butterfly = IsStained() ? HoldEffect("Stage/FX_Homing_paint", Cell) : HoldEffect("Stage/FX_Homing", Cell);
        var load = combinedBomb == BombType.None ? null : HoldLoad();
        ShowPart(butterfly, "Body", isShown: true);
        yield return WaitFor.GameSeconds(PowerUpOptions.PlaneSpawnDelay);

        var flight = new ButterflyFlight(Coordinates.CellToWorld(Cell), Coordinates.CellToWorld(Target), StartAngle, camera);
        for (float? tailBombAngle = null; !flight.HasArrived;)
        {
            flight.Advance(Time.Delta);
            butterfly.SetPosition(flight.Position);
            butterfly.Rotate(flight.Rotation);
            light.UpdatePosition(Coordinates.WorldToCellPos(flight.Position));
            tailBombAngle = EngineMath.LerpAngle(flight.Rotation, tailBombAngle ?? flight.Rotation, TAIL_LAG);
            load?.SetPosition(flight.Position - Heading.AngleToVector3(Heading.FromRotation(tailBombAngle.Value)) * TAIL_LENGTH);
            yield return WaitFor.Update();
        }

        ShowPart(butterfly, "Body", isShown: false);
        ReleaseEffect(butterfly, TRAIL_AFTERGLOW);
        if (load != null) ReleaseEffect(load);
    }

    FXPlayer HoldLoad()
    {
        var load = HoldEffect("Stage/FollowingBomb", Cell);
        if (load.Fx?.FindChildByName<SpriteRenderer>("Sprite") is { } picture) picture.Sprite = Resources.Load<Sprite>(TileSprites.Of(combinedBomb));
        return load;
    }

    void EndFlight()
    {
        if (!isFlying) return;
        isFlying = false;
        new FlightEnd { Bomb = this }.Dispatch();
    }
}
