namespace Quorin;

/// <summary>The tips of a capsule, and the centres of its rounded ends; by itself and in the world.</summary>
public static class CapsuleColliderExtMethod
{
    /// <summary>The x axis counts backwards: the top of a lying capsule is at its left.</summary>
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
