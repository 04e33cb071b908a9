namespace Varnok;

/// <summary>Moves, turns, scales and tints the sprite of a piece around its place, on the channels that it says it uses.</summary>
public abstract class TileAnimation : ChoreBase
{
    public bool UseOffset, UseRotation, UseScale, UseAlpha, UseColor;

    /// <summary>World units.</summary>
    public Vector3 Offset;
    public Quaternion Rotation;
    public Vector3 Scale;
    public float Alpha;
    public Vector3 Color;

    /// <summary>Degrees.</summary>
    public Vector3 EulerRotation { get => EngineMath.ToEuler(Rotation); set => Rotation = EngineMath.Euler(value); }

    /// <summary>The animator plays it again and again. For what happens to pieces all the time.</summary>
    public virtual bool IsReusable => false;

    /// <summary>The animator drops it.</summary>
    public virtual void CleanUp() { }

    /// <summary>A stretch of game time that begins now. Its last step is the one before it is over.</summary>
    protected static TimeTracker Phase(float seconds) => TimeTracker.Create(seconds, ClockType.EngineFrameTime);

    /// <summary>There and back again while the rate goes from 0 to 1.</summary>
    protected static float ThereAndBack(float rate) => 2 * EngineMath.PingPong(rate, 0.5f);

    /// <summary>The same twice.</summary>
    protected static float TwiceThereAndBack(float rate) => 4 * EngineMath.PingPong(rate, 0.25f);

    protected static Vector3 Between(Vector3 from, Vector3 to, float t) => EngineMath.LerpUnclamped(from, to, t);
    protected static Vector3 Uniform(float from, float to, float t) => new(EngineMath.LerpUnclamped(from, to, t));
    protected static Quaternion Turned(float degrees) => EngineMath.Euler(0, 0, degrees);

    /// <summary>Narrower along the way and wider across it.</summary>
    protected static Vector3 Squashed(Vector3 way, float by)
    {
        var along = Direction(Vector3.Abs(way));
        var change = by * (along.Y - along.X);
        return new(1 + change, 1 - change, 1);
    }

    protected static Vector3 Stretched(Vector3 way, float by) => Squashed(way, -by);

    /// <summary>No way has no direction.</summary>
    protected static Vector3 Direction(Vector3 way) => way.LengthSquared() > 0 ? Vector3.Normalize(way) : Vector3.Zero;
}

/// <summary>Its end is the end of the piece.</summary>
public abstract class TileDestroyAnimation : TileAnimation;
