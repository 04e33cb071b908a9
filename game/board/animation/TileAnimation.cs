namespace Varnok;

/// <summary>Moves, turns, scales, fades or tints the sprite of a piece. Only those values count whose "Use" flag is set.</summary>
public abstract class TileAnimation : ChoreBase
{
    public bool UseOffset, UseRotation, UseScale, UseAlpha, UseColor;

    /// <summary>How far the sprite is away from its normal place, in world units.</summary>
    public Vector3 Offset;
    public Quaternion Rotation;
    public Vector3 Scale;
    public float Alpha;
    public Vector3 Color;

    /// <summary>The rotation in degrees.</summary>
    public Vector3 EulerRotation { get => EngineMath.ToEuler(Rotation); set => Rotation = EngineMath.Euler(value); }

    /// <summary>Whether the animator keeps the object to play it again, as for animations that happen all the time.</summary>
    public virtual bool IsReusable => false;

    /// <summary>Called when the animator removes the animation, because it has ended or the piece is gone.</summary>
    public virtual void CleanUp() { }

    /// <summary>Starts a timer for one part of an animation, in game time. While it runs, its rate stays below 1.</summary>
    protected static TimeTracker Phase(float seconds) => TimeTracker.Create(seconds, ClockType.EngineFrameTime);

    /// <summary>Rises from 0 to 1 and falls back to 0 while the rate goes from 0 to 1.</summary>
    protected static float ThereAndBack(float rate) => 2 * EngineMath.PingPong(rate, 0.5f);

    /// <summary>Rises to 1 and falls back to 0 twice while the rate goes from 0 to 1.</summary>
    protected static float TwiceThereAndBack(float rate) => 4 * EngineMath.PingPong(rate, 0.25f);

    protected static Vector3 Between(Vector3 from, Vector3 to, float t) => EngineMath.LerpUnclamped(from, to, t);
    protected static Vector3 Uniform(float from, float to, float t) => new(EngineMath.LerpUnclamped(from, to, t));
    protected static Quaternion Turned(float degrees) => EngineMath.Euler(0, 0, degrees);

    /// <summary>Returns a scale that makes the sprite shorter along its way and wider across it.</summary>
    protected static Vector3 Squashed(Vector3 way, float by)
    {
        var along = Direction(Vector3.Abs(way));
        var change = by * (along.Y - along.X);
        return new(1 + change, 1 - change, 1);
    }

    protected static Vector3 Stretched(Vector3 way, float by) => Squashed(way, -by);

    /// <summary>Returns the direction with length 1; zero when the way has no length.</summary>
    protected static Vector3 Direction(Vector3 way) => way.LengthSquared() > 0 ? Vector3.Normalize(way) : Vector3.Zero;
}

/// <summary>An animation after whose end the piece leaves the board.</summary>
public abstract class TileDestroyAnimation : TileAnimation;
