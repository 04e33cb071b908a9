namespace Quorin;

/// <summary>Four-part vectors made from three parts and one.</summary>
public static class Vector4Ex
{
    public static Vector4 FromVector3(Vector3 v, float w) => new(v, w);
}
