namespace Quorin;

public static class TextureEx
{
    /// <summary>Creates a scaled copy of a texture.</summary>
    public static Texture2D Resize(Texture2D tex, int width, int height)
    {
        var resized = new Texture2D(width, height, tex.Format, tex.MipCount > 1);
        var pixels = new Color32[width * height];
        for (var i = 0; i < pixels.Length; i++) pixels[i] = (Color32)tex.Sample(i % width * (1f / width), i / width * (1f / height));
        resized.SetPixels(pixels);
        resized.Apply();
        return resized;
    }
}
