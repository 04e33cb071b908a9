namespace Quorin;

/// <summary>Reports collisions of its node. The engine has no physics: they come only from code that raises the callback.</summary>
public class CollisionAssistant : EngineAssistantBase
{
    // Indexed by the phase of the collision.
    static readonly CollisionMessage[] messages3D = [new Enter(), new Stay(), new Exit()];
    static readonly CollisionMessage[] messages2D = [new Enter2D(), new Stay2D(), new Exit2D()];

    public abstract class CollisionMessage : MessageBase
    {
        public Collision Collision;
    }

    public abstract class MessageBase3D : CollisionMessage;
    public class Enter : MessageBase3D;
    public class Stay : MessageBase3D;
    public class Exit : MessageBase3D;

    public abstract class MessageBase2D : CollisionMessage;
    public class Enter2D : MessageBase2D;
    public class Stay2D : MessageBase2D;
    public class Exit2D : MessageBase2D;

    public static bool SetReceiver(SceneNode node, object? receiver) => SetReceiver(node.Transform, receiver);
    public static bool SetReceiver(Component component, object? receiver) => SetReceiver<CollisionAssistant>(component, receiver);

    protected override void OnCollision(Collision collision)
    {
        var msg = (collision.Is2D ? messages2D : messages3D)[(int)collision.Phase];
        msg.Collision = collision;
        Deliver(msg);
        msg.Collision = default;
    }
}
