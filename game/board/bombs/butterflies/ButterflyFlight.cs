namespace Varnok;

/// <summary>
/// Calculates the path of a butterfly. To a far target it may fly a loop or a bow; otherwise it starts away from its target, turns
/// until it points there, and flies in a curve to it.
/// </summary>
public sealed class ButterflyFlight
{
    const float ARRIVED = 0.5f, NEAR = 2, CURVED_FROM = 4, CIRCULAR_FROM = 7;

    /// <summary>Seconds after which a butterfly that still circles begins to turn more and more sharply.</summary>
    const float PATIENCE = 3;
    const float TURN_SMOOTHING = 0.05f;

    readonly Vector3 to;
    readonly Pace pace;
    readonly int turnSide;

    CatmullRomSpline? spline;
    float speed, travelled, age, heading, rotationVelocity;
    bool isAligned;

    /// <param name="startAngle">The direction in which the butterfly starts; it then flies neither a loop nor a bow. Null for none.</param>
    /// <param name="camera">The camera in whose view loops and bows must stay.</param>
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

    /// <summary>The rotation of the butterfly's picture, in degrees.</summary>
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
            // In a long frame, the butterfly must not fly past its target.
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

    /// <summary>Turns the butterfly towards its target, always to the same side, even when the other way is shorter.</summary>
    void Turn(float seconds)
    {
        var turn = (PowerUpOptions.PlaneAngleSpeed + Math.Max(0, age - PATIENCE)) * MathF.PI * seconds;
        var wanted = Heading.AngleNormalize(Heading.Vector3ToAngle(to - Position));
        isAligned = Math.Abs(wanted - heading) <= turn;
        heading = isAligned ? wanted : Heading.AngleNormalize(heading + turn * turnSide);
        Rotation = EngineMath.SmoothDampAngle(Rotation, Heading.ToRotation(heading), ref rotationVelocity, TURN_SMOOTHING, delta: seconds);
    }

    /// <summary>The speed at the start and the lowest one, as multiples of the normal speed, and the speed lost per second.</summary>
    readonly record struct Pace(float Start, float Least, float Decay)
    {
        public static readonly Pace Circular = new(1.4f, 0.8f, 1), Curved = new(1.2f, 0.8f, 2), Homing = new(1, 0.7f, 1);
    }
}
