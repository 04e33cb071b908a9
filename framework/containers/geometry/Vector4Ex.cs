namespace Quorin;

public static class Vector4Ex
{
    public static Vector4 FromVector3(Vector3 v, float w) => new(v, w);
}
