namespace Varnok;

/// <summary>Takes pictures of single characters and clothes, at once and without a camera.</summary>
public static class RenderTextureHelper
{
    /// <summary>Draws everything that the renderer shows, on a transparent background.</summary>
    public static void RenderNow(RenderTexture rt, Renderer renderer) => RenderNow(rt, renderer, Color.Clear, renderer.Bounds);

    /// <param name="bounds">The part of the world to draw, which is widened to the proportions of the texture.</param>
    public static void RenderNow(RenderTexture rt, Renderer renderer, Color clearColor, Bounds bounds)
    {
        var aspect = (float)rt.Width / rt.Height;
        var height = Math.Max(bounds.Size.Y, bounds.Size.X / aspect);
        RenderTextureEx.PushActive(rt);
        Graphics.Clear(clearColor);
        if (height > 0)
        {
            Graphics.SetView(new(bounds.Center.X - height * aspect / 2, bounds.Center.Y - height / 2, height * aspect, height));
            Graphics.Draw(renderer);
        }
        RenderTextureEx.PopActive();
    }

    /// <summary>Copies the picture into a sprite with its pivot in the middle. The caller destroys the sprite and its texture.</summary>
    /// <param name="density">The number of the picture's pixels for each unit of the sprite.</param>
    public static Sprite ToSprite(RenderTexture rt, float density = 1)
    {
        var whole = new Rect(0, 0, rt.Width, rt.Height);
        RenderTextureEx.PushActive(rt);
        var texture = Texture2D.OfTarget(whole);
        RenderTextureEx.PopActive();
        return Sprite.Create(texture, whole, new(0.5f), density);
    }
}
