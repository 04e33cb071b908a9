namespace Quorin;

/// <summary>Makes the engine draw into a texture, and then again into what it drew into before.</summary>
public static class RenderTextureEx
{
    static readonly Stack<RenderTexture?> rts = [];

    /// <summary>Sets a new target and returns the one before. Null means the screen.</summary>
    public static RenderTexture? PushActive(RenderTexture? newActiveRt)
    {
        rts.Push(Graphics.Target);
        Graphics.Target = newActiveRt;
        return rts.Peek();
    }

    public static RenderTexture? PopActive() => Graphics.Target = rts.Pop();
}
