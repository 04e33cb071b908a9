/*
 * Draws a checkered texture on first use and shares it as one sprite, which is made again only
 * when the kept one no longer converts to true.
 */
namespace Engine;

/// <summary>Makes the checkered square that shows where a picture is missing.</summary>
internal static class StandIn
{
    const int Side = 64, Field = 8;

    static Sprite? sprite;

    public static Sprite Sprite => sprite ? sprite! : sprite = Make();

    static Sprite Make()
    {
        var texture = new Texture2D(Side, Side) { Name = "Missing", HideFlags = HideFlags.KeepLoaded };
        var pixels = new Color32[Side * Side];
        // The column and row of the field are added, and even sums are bright: pixel 8 has 1 + 0
        // and is dark, pixel 520 has 1 + 1 and is bright.
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = (i % Side / Field + i / Side / Field) % 2 == 0 ? new(255, 0, 200) : new(40, 40, 40);
        texture.SetPixels(pixels);
        texture.Apply();
        return Sprite.Create(texture, new(0, 0, Side, Side), new(0.5f));
    }
}
