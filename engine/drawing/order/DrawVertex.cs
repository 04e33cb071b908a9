using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner as the graphics card reads it; the colour is premultiplied.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct DrawVertex(Vector2 position, Color32 color, Vector2 uv, Vector2 spriteUv)
{
    public Vector2 Position = position;
    public Color32 Color = color;

    /// <summary>The place on the texture, from 0 to 1.</summary>
    public Vector2 UV = uv;

    /// <summary>The place on the picture itself, from 0 to 1, wherever it lies on its page.</summary>
    public Vector2 SpriteUV = spriteUv;

    /// <summary>The number of the page, among those of its batch, that the corner reads; <see cref="DrawList"/> sets it.</summary>
    public float Page;

    public CornerValues Values;

    public const int Size = 40;
}
