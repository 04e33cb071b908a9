namespace Quorin;

/// <summary>
/// Changes single components of 3D vectors. The <c>XZVector</c> methods work in the ground plane: they ignore y, and return it as 0.
/// </summary>
public static class Vector3ExtMethod
{
    public static Vector3 OverrideX(this Vector3 v, float x) => new(x, v.Y, v.Z);

    public static Vector3 OverrideY(this Vector3 v, float y) => new(v.X, y, v.Z);

    public static Vector3 OverrideZ(this Vector3 v, float z) => new(v.X, v.Y, z);

    public static Vector2 GetXY(this Vector3 v) => new(v.X, v.Y);

    public static bool Approximately(this Vector3 lhs, Vector3 rhs) =>
        lhs.X.Approximately(rhs.X) && lhs.Y.Approximately(rhs.Y) && lhs.Z.Approximately(rhs.Z);

    public static bool Approximately(this Vector3 lhs, Vector3 rhs, float epsilon) => lhs.IsInRange(rhs, epsilon);

    /// <summary>True when the distance between the two points is less than <paramref name="epsilon"/>.</summary>
    public static bool IsInRange(this Vector3 lhs, Vector3 rhs, float epsilon) =>
        Vector3.DistanceSquared(lhs, rhs) < epsilon * epsilon;

    public static bool IsValid(this Vector3 v) => float.IsFinite(v.X) && float.IsFinite(v.Y) && float.IsFinite(v.Z);

    public static float XZVectorDot(this Vector3 a, Vector3 b) => a.X * b.X + a.Z * b.Z;

    public static float XZVectorCross(this Vector3 a, Vector3 b) => a.X * b.Z - a.Z * b.X;

    public static Vector3 XZVectorRotateLeft(this Vector3 v) => new(-v.Z, 0, v.X);

    public static Vector3 XZVectorRotateRight(this Vector3 v) => new(v.Z, 0, -v.X);

    /// <summary>Rotates the vector in the ground plane by an angle in radians.</summary>
    public static Vector3 XZVectorRotate(this Vector3 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new(cos * v.X - sin * v.Z, 0, sin * v.X + cos * v.Z);
    }

    /// <summary>The vector perpendicular to <paramref name="a"/> that points to the side where <paramref name="b"/> is.</summary>
    public static Vector3 XZVectorTangentNear(this Vector3 a, Vector3 b) =>
        a.XZVectorCross(b) >= 0 ? a.XZVectorRotateLeft() : a.XZVectorRotateRight();

    /// <summary>Rotates <paramref name="a"/> towards <paramref name="b"/> by an angle in radians.</summary>
    public static Vector3 XZVectorRotateNear(this Vector3 a, float angle, Vector3 b) =>
        a.XZVectorRotate(a.XZVectorCross(b) >= 0 ? angle : -angle);
}
