namespace Quorin;

/// <summary>Finds the tips of a capsule and the centres of its rounded ends, relative to its node or in the world.</summary>
public static class CapsuleColliderExtMethod
{
    /// <summary>The direction from the bottom to the top. Along the x axis, this is reversed: the top is at the left.</summary>
    public static Vector3 GetDirection(this CapsuleCollider capsule) => capsule.Direction switch
    {
        0 => -Vector3.UnitX,
        1 => Vector3.UnitY,
        2 => Vector3.UnitZ,
        _ => Vector3.Zero,
    };

    public static Vector3 GetTopPoint(this CapsuleCollider capsule) => capsule.Center + capsule.GetDirection() * (capsule.Height / 2);
    public static Vector3 GetBottomPoint(this CapsuleCollider capsule) => capsule.Center - capsule.GetDirection() * (capsule.Height / 2);
    public static Vector3 GetBeginPoint(this CapsuleCollider capsule) => capsule.Center + capsule.GetDirection() * (capsule.Height / 2 - capsule.Radius);
    public static Vector3 GetEndPoint(this CapsuleCollider capsule) => capsule.Center - capsule.GetDirection() * (capsule.Height / 2 - capsule.Radius);

    public static Vector3 GetGlobalTopPoint(this CapsuleCollider capsule) => capsule.Transform.ToWorld(capsule.GetTopPoint());
    public static Vector3 GetGlobalBottomPoint(this CapsuleCollider capsule) => capsule.Transform.ToWorld(capsule.GetBottomPoint());
    public static Vector3 GetGlobalBeginPoint(this CapsuleCollider capsule) => capsule.Transform.ToWorld(capsule.GetBeginPoint());
    public static Vector3 GetGlobalEndPoint(this CapsuleCollider capsule) => capsule.Transform.ToWorld(capsule.GetEndPoint());
}
