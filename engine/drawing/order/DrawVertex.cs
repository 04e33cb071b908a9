using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner as the graphics card reads it; the colour is premultiplied.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct DrawVertex(Vector2 position, Color32 color, Vector2 uv, Vector2 spriteUv)
{
    public Vector2 Position = position;
    public Color32 Color = color;

    /// <summary>Place on the texture.</summary>
    public Vector2 UV = uv;

    /// <summary>Place on the picture, 0 to 1, wherever it lies on a page.</summary>
    public Vector2 SpriteUV = spriteUv;

    /// <summary>Which of its batch's pages the corner reads; <see cref="DrawList"/> writes it.</summary>
    public float Page;

    public CornerValues Values;

    public const int Size = 40;
}
