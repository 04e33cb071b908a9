/*
 * A texture whose constructor only records the size; temporary ones are taken with Temporary and
 * handed back with Release.
 */
namespace Engine;

/// <summary>A picture that cameras can draw into.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height) => (Width, Height) = (width, height);

    public static RenderTexture Temporary(int width, int height) => throw new NotImplementedException();
    public static void Release(RenderTexture texture) => throw new NotImplementedException();
}
