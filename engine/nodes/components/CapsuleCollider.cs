namespace Engine;

/// <summary>Stores the size of a body. Nothing collides in this engine.</summary>
public sealed class CapsuleCollider : Component
{
    public Vector3 Center { get; set; }
    public float Height { get; set; } = 1;
    public float Radius { get; set; } = 0.5f;
    public int Direction { get; set; } = 1;
}

public enum CollisionPhase { Enter, Stay, Exit }

public readonly record struct Collision(CapsuleCollider Other, CollisionPhase Phase, bool Is2D);
