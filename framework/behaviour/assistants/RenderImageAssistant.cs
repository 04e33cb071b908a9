namespace Quorin;

/// <summary>On a camera's node: hands every picture that the camera has drawn to a receiver, which brings it to its destination.</summary>
public class RenderImageAssistant : EngineAssistantBase
{
    readonly Rendered renderedMsg = new();

    public class Rendered : MessageBase
    {
        public Camera Camera = null!;
        public RenderTexture Source = null!;

        /// <summary>None: the screen.</summary>
        public RenderTexture? Dest;
    }

    /// <summary>Adds the assistant when the node has none.</summary>
    public static RenderImageAssistant Enable(SceneNode node, object receiver)
    {
        var assistant = node.GetComponent<RenderImageAssistant>() ?? node.AddComponent<RenderImageAssistant>();
        assistant.MessageReceiver = receiver;
        assistant.Enabled = true;
        return assistant;
    }

    public static RenderImageAssistant Enable(Component component, object receiver) => Enable(component.Node, receiver);

    /// <summary>False when the node has no assistant.</summary>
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
        // With nobody there the screen would stay black.
        if (!Deliver(renderedMsg)) Graphics.Copy(source, target);
        (renderedMsg.Source, renderedMsg.Dest) = (null!, null);
    }
}
