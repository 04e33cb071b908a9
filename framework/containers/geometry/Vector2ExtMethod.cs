namespace Quorin;

/// <summary>Changes single components of 2D vectors and rotates them; y points up.</summary>
public static class Vector2ExtMethod
{
    public static Vector3 ToVector3(this Vector2 v, float z = 0) => new(v, z);

    public static Vector2 OverrideX(this Vector2 v, float x) => new(x, v.Y);

    public static Vector2 OverrideY(this Vector2 v, float y) => new(v.X, y);

    public static bool Approximately(this Vector2 lhs, Vector2 rhs) =>
        lhs.X.Approximately(rhs.X) && lhs.Y.Approximately(rhs.Y);

    public static bool Approximately(this Vector2 lhs, Vector2 rhs, float epsilon) =>
        Math.Abs(lhs.X - rhs.X) <= epsilon && Math.Abs(lhs.Y - rhs.Y) <= epsilon;

    public static Vector2 Perpendicular(this Vector2 v) => v.RotateCW90();

    public static Vector2 RotateCW90(this Vector2 v) => new(v.Y, -v.X);

    public static Vector2 RotateCCW90(this Vector2 v) => new(-v.Y, v.X);

    /// <summary>Rotates the vector counter-clockwise by an angle in degrees.</summary>
    public static Vector2 Rotate(this Vector2 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
        return new(cos * v.X - sin * v.Y, sin * v.X + cos * v.Y);
    }
}
