namespace Quorin;

/// <summary>Sends a message for each animation event on its node that calls the function "OnEvent".</summary>
public class AnimEventAssistant : EngineAssistantBase
{
    static readonly Happend happendMsg = new();

    public class Happend : MessageBase
    {
        public AnimationEvent Event = null!;
        public SceneNode SceneNode = null!;
    }

    public static bool SetReceiver(SceneNode node, object? receiver) => SetReceiver(node.Transform, receiver);
    public static bool SetReceiver(Component component, object? receiver) => SetReceiver<AnimEventAssistant>(component, receiver);

    public void OnEvent(AnimationEvent e)
    {
        happendMsg.Event = e;
        happendMsg.SceneNode = Node;
        Deliver(happendMsg);
        happendMsg.Event = null!;
        happendMsg.SceneNode = null!;
    }
}
