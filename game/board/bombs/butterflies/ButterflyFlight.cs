namespace Varnok;

/// <summary>
/// Where a butterfly is on its way. Far targets are reached by a loop or a bow; otherwise it sets out away from its target, turns
/// until it points there, and swings in.
/// </summary>
public sealed class ButterflyFlight
{
    const float ARRIVED = 0.5f, NEAR = 2, CURVED_FROM = 4, CIRCULAR_FROM = 7;

    /// <summary>Seconds after which a butterfly that still circles turns ever more sharply.</summary>
    const float PATIENCE = 3;
    const float TURN_SMOOTHING = 0.05f;

    readonly Vector3 to;
    readonly Pace pace;
    readonly int turnSide;

    CatmullRomSpline? spline;
    float speed, travelled, age, heading, rotationVelocity;
    bool isAligned;

    /// <param name="startAngle">With a heading to set out along, it neither loops nor bows.</param>
    /// <param name="camera">Loops and bows stay in its view.</param>
    public ButterflyFlight(Vector3 from, Vector3 to, float? startAngle, Camera camera)
    {
        Position = from;
        this.to = to;
        (spline, pace) = ChoosePath(isHomingOnly: startAngle != null || PowerUpOptions.OnlySCurvedButterfly, camera);
        speed = pace.Start * PowerUpOptions.PlaneSpeed;
        if (spline != null) return;
        turnSide = ButterflyPaths.DrawSide();
        heading = Heading.AngleNormalize(startAngle ?? DrawHeadingAway());
    }

    public Vector3 Position { get; private set; }

    /// <summary>How its picture is turned, in degrees.</summary>
    public float Rotation { get; private set; }
    public bool HasArrived => Distance <= ARRIVED;

    float Distance => Vector3.Distance(Position, to);

    public void Advance(float seconds)
    {
        if (seconds <= 0) return;
        var step = speed * seconds;
        if (isAligned && spline == null && Distance > NEAR) spline = ButterflyPaths.SCurve(Position, heading, turnSide, to);
        if (spline != null) Follow(spline, step);
        else
        {
            if (!isAligned) Turn(seconds);
            // A long frame must not carry it past its target.
            Position = step >= Distance ? to : Position + Heading.AngleToVector3(heading) * step;
        }
        speed = Math.Max(pace.Least * PowerUpOptions.PlaneSpeed, speed - pace.Decay * seconds);
        age += seconds;
    }

    (CatmullRomSpline?, Pace) ChoosePath(bool isHomingOnly, Camera camera)
    {
        var mayLoop = !isHomingOnly && !PowerUpOptions.NoCircularButterfly && Distance > CIRCULAR_FROM && EngineRandom.Range(0, 3) == 0;
        if (mayLoop && ButterflyPaths.GetValidCircularPivotData(Position, to, camera) is { } loop) return (loop, Pace.Circular);
        var mayBow = !isHomingOnly && Distance > CURVED_FROM;
        if (mayBow && ButterflyPaths.GetValidCurvedPivotData(Position, to, camera) is { } bow) return (bow, Pace.Curved);
        return (null, Pace.Homing);
    }

    float DrawHeadingAway() => Heading.Vector3ToAngle(Position - to) + (Distance > NEAR ? EngineRandom.Range(-MathF.PI / 2, MathF.PI / 2) : 0);

    void Follow(CatmullRomSpline path, float step)
    {
        travelled += step;
        var next = path.GetPosition(travelled);
        Rotation = Heading.ToRotation(Heading.Vector3ToAngle(next - Position));
        Position = next;
    }

    /// <summary>Always to its own side, even where the other way would be shorter.</summary>
    void Turn(float seconds)
    {
        var turn = (PowerUpOptions.PlaneAngleSpeed + Math.Max(0, age - PATIENCE)) * MathF.PI * seconds;
        var wanted = Heading.AngleNormalize(Heading.Vector3ToAngle(to - Position));
        isAligned = Math.Abs(wanted - heading) <= turn;
        heading = isAligned ? wanted : Heading.AngleNormalize(heading + turn * turnSide);
        Rotation = EngineMath.SmoothDampAngle(Rotation, Heading.ToRotation(heading), ref rotationVelocity, TURN_SMOOTHING, delta: seconds);
    }

    /// <summary>First and least speed as multiples of the usual one, and the units a second that are lost each second.</summary>
    readonly record struct Pace(float Start, float Least, float Decay)
    {
        public static readonly Pace Circular = new(1.4f, 0.8f, 1), Curved = new(1.2f, 0.8f, 2), Homing = new(1, 0.7f, 1);
    }
}
