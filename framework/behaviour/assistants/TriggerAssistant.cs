namespace Quorin;

/// <summary>Reports what passes through its node. The engine has no physics: this comes only from code that raises the callback.</summary>
public class TriggerAssistant : EngineAssistantBase
{
    // Indexed by the phase of the passing.
    static readonly TriggerMessage[] messages3D = [new Enter(), new Stay(), new Exit()];
    static readonly TriggerMessage[] messages2D = [new Enter2D(), new Stay2D(), new Exit2D()];

    public abstract class TriggerMessage : MessageBase
    {
        /// <summary>The assistant's own node.</summary>
        public SceneNode SceneNode = null!;

        /// <summary>The object that passes through the node.</summary>
        public CapsuleCollider Collider = null!;
    }

    public abstract class MessageBase3D : TriggerMessage;
    public class Enter : MessageBase3D;
    public class Stay : MessageBase3D;
    public class Exit : MessageBase3D;

    public abstract class MessageBase2D : TriggerMessage;
    public class Enter2D : MessageBase2D;
    public class Stay2D : MessageBase2D;
    public class Exit2D : MessageBase2D;

    public static bool SetReceiver(SceneNode node, object? receiver) => SetReceiver(node.Transform, receiver);
    public static bool SetReceiver(Component component, object? receiver) => SetReceiver<TriggerAssistant>(component, receiver);

    protected override void OnTrigger(Collision passing)
    {
        var msg = (passing.Is2D ? messages2D : messages3D)[(int)passing.Phase];
        msg.SceneNode = Node;
        msg.Collider = passing.Other;
        Deliver(msg);
        msg.SceneNode = null!;
        msg.Collider = null!;
    }
}
