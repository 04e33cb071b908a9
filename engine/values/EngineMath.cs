/*
 * Mixes, wraps and smooths numbers and angles, and converts between degrees and quaternions.
 * Angles are wrapped by Repeat, on which DeltaAngle, and through it LerpAngle and SmoothDampAngle,
 * rest. No state is kept here: whoever calls SmoothDamp holds the velocity and passes the same
 * variable each time.
 */
namespace Engine;

/// <summary>Calculations for movement and layout.</summary>
public static class EngineMath
{
    public const float DegToRad = MathF.PI / 180, RadToDeg = 180 / MathF.PI;

    public static float Lerp(float from, float to, float t) => from + (to - from) * Math.Clamp(t, 0f, 1f);
    public static float LerpUnclamped(float from, float to, float t) => from + (to - from) * t;
    public static Vector2 Lerp(Vector2 from, Vector2 to, float t) => Vector2.Lerp(from, to, Math.Clamp(t, 0f, 1f));
    public static Vector3 Lerp(Vector3 from, Vector3 to, float t) => Vector3.Lerp(from, to, Math.Clamp(t, 0f, 1f));
    public static Vector3 LerpUnclamped(Vector3 from, Vector3 to, float t) => from + (to - from) * t;

    /// <summary>Mixes two angles in degrees, the short way round.</summary>
    public static float LerpAngle(float from, float to, float t) => from + DeltaAngle(from, to) * Math.Clamp(t, 0f, 1f);

    public static float DeltaAngle(float from, float to)
    {
        // The result lies above -180 and up to 180: from 350 to 10 gives 20, from 10 to 350 gives
        // 340 and so -20.
        var delta = Repeat(to - from, 360);
        return delta > 180 ? delta - 360 : delta;
    }

    /// <summary>
    /// Floor rounds down below zero too, so -30 in a length of 360 gives 330. The length must not
    /// be 0.
    /// </summary>
    public static float Repeat(float value, float length) => value - MathF.Floor(value / length) * length;
    /// <summary>
    /// Rises to length and falls back over twice the length: with length 2, a value of 3 gives 1.
    /// </summary>
    public static float PingPong(float value, float length) => length - MathF.Abs(Repeat(value, length * 2) - length);

    /// <summary>
    /// The tolerance grows with the numbers; when both are below 0.1 the fixed 1e-7 takes over, so
    /// that values near zero can still match.
    /// </summary>
    public static bool Approximately(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 1e-7f);

    /// <summary>Moves a value towards a goal like a damped spring that never overshoots. Call it in each frame.</summary>
    public static float SmoothDamp(float current, float target, ref float velocity, float smoothTime, float maxSpeed = float.PositiveInfinity, float delta = -1)
    {
        // A negative delta stands for the frame's time. At 0 nothing moves and the velocity is
        // kept.
        if (delta < 0) delta = Time.Delta;
        if (delta <= 0) return current;
        smoothTime = MathF.Max(0.0001f, smoothTime);
        var omega = 2 / smoothTime;
        var x = omega * delta;
        // Comes close to e to the power of -x. From 0 to 10 with smoothTime 1, delta 0.1 and no
        // velocity, x is 0.2, decay 0.819 and the result 10 - 12 * 0.819 = 0.17.
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var limit = maxSpeed * smoothTime;
        // The speed is limited by aiming at a nearer goal, at most maxSpeed * smoothTime away.
        var change = Math.Clamp(current - target, -limit, limit);
        var goal = current - change;
        var step = (velocity + omega * change) * delta;
        velocity = (velocity - omega * step) * decay;
        var result = goal + (change + step) * decay;
        // True once the result has passed the real target; stopping there also drops the velocity,
        // which would carry it on.
        if (target - current > 0 == result > target)
        {
            result = target;
            velocity = 0;
        }
        return result;
    }

    /// <summary>
    /// The target is moved to the turn nearest to current, so from 350 to 10 it aims at 370. The
    /// result is not wrapped back.
    /// </summary>
    public static float SmoothDampAngle(float current, float target, ref float velocity, float smoothTime, float maxSpeed = float.PositiveInfinity, float delta = -1) =>
        SmoothDamp(current, current + DeltaAngle(current, target), ref velocity, smoothTime, maxSpeed, delta);

    /// <summary>Makes a rotation from degrees: about z first, then x, then y. Positive z turns counter-clockwise.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * DegToRad, x * DegToRad, z * DegToRad);

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    /// <summary>The degrees about x, y and z that give this rotation, each from 0 to below 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        // This holds for a quaternion of length 1.
        var sinX = 2 * (q.W * q.X - q.Y * q.Z);
        float x, y, z;
        if (MathF.Abs(sinX) > 0.99999f)
        {
            // Looking straight up or down, y and z turn about the same axis and can't be told
            // apart. All of the turn goes to y: 90, 90, 30 comes back as 90, 60, 0.
            x = MathF.CopySign(MathF.PI / 2, sinX);
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            x = MathF.Asin(sinX);
            y = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new(Repeat(x * RadToDeg, 360), Repeat(y * RadToDeg, 360), Repeat(z * RadToDeg, 360));
    }
}
