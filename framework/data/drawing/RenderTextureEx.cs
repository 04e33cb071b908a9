namespace Quorin;

/// <summary>Lets code draw into a texture and go back to whatever was drawn into before.</summary>
public static class RenderTextureEx
{
    static readonly Stack<RenderTexture?> rts = [];

    /// <summary>Gives the target until now; none is the screen.</summary>
    public static RenderTexture? PushActive(RenderTexture? newActiveRt)
    {
        rts.Push(Graphics.Target);
        Graphics.Target = newActiveRt;
        return rts.Peek();
    }

    public static RenderTexture? PopActive() => Graphics.Target = rts.Pop();
}
