namespace Quorin;

/// <summary>Sends a message when its node comes into view of a camera, and when it leaves.</summary>
public class CullAssistant : EngineAssistantBase
{
    static readonly Culled culledMsg = new();

    public class Culled : MessageBase
    {
        public bool Visible;
    }

    public static bool SetReceiver(SceneNode node, object? receiver) => SetReceiver(node.Transform, receiver);
    public static bool SetReceiver(Component component, object? receiver) => SetReceiver<CullAssistant>(component, receiver);

    protected override void OnVisible() => Tell(visible: true);
    protected override void OnInvisible() => Tell(visible: false);

    void Tell(bool visible)
    {
        culledMsg.Visible = visible;
        Deliver(culledMsg);
    }
}
