namespace Quorin;

/// <summary>Passes every picture that its node's camera has drawn to a receiver, which has to copy it to the destination.</summary>
public class RenderImageAssistant : EngineAssistantBase
{
    readonly Rendered renderedMsg = new();

    public class Rendered : MessageBase
    {
        public Camera Camera = null!;
        public RenderTexture Source = null!;

        /// <summary>Where the picture belongs; null means the screen.</summary>
        public RenderTexture? Dest;
    }

    /// <summary>Starts passing pictures to the receiver. Adds an assistant to the node if there is none.</summary>
    public static RenderImageAssistant Enable(SceneNode node, object receiver)
    {
        var assistant = node.GetComponent<RenderImageAssistant>() ?? node.AddComponent<RenderImageAssistant>();
        assistant.MessageReceiver = receiver;
        assistant.Enabled = true;
        return assistant;
    }

    public static RenderImageAssistant Enable(Component component, object receiver) => Enable(component.Node, receiver);

    /// <summary>Stops passing pictures; false when the node has no assistant.</summary>
    public static bool Disable(SceneNode node, bool destroyComponent)
    {
        if (node.GetComponent<RenderImageAssistant>() is not { } assistant) return false;
        assistant.MessageReceiver = null;
        if (destroyComponent) Destroy(assistant);
        else assistant.Enabled = false;
        return true;
    }

    public static bool Disable(Component component, bool destroyComponent) => Disable(component.Node, destroyComponent);

    protected override void OnWake()
    {
        base.OnWake();
        renderedMsg.Camera = GetComponent<Camera>()!;
    }

    protected override void OnCameraImage(RenderTexture source, RenderTexture? target)
    {
        (renderedMsg.Source, renderedMsg.Dest) = (source, target);
        // If nobody handles the picture, copy it here: otherwise the screen would stay black.
        if (!Deliver(renderedMsg)) Graphics.Copy(source, target);
        (renderedMsg.Source, renderedMsg.Dest) = (null!, null);
    }
}
