namespace Varnok;

/// <summary>Converts directions of flight, which are radians clockwise from up.</summary>
static class Heading
{
    public static float Vector3ToAngle(Vector3 way) => MathF.Atan2(way.X, way.Y);
    public static Vector3 AngleToVector3(float angle) => new(MathF.Sin(angle), MathF.Cos(angle), 0);
    public static float AngleNormalize(float angle) => EngineMath.Repeat(angle, MathF.Tau);

    /// <summary>Returns the rotation of a node, in degrees, that shows a direction.</summary>
    public static float ToRotation(float angle) => -angle * EngineMath.RadToDeg;
    public static float FromRotation(float degrees) => -degrees * EngineMath.DegToRad;
}
