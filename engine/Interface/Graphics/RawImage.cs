/*
 * Shows a chosen part of a texture as one quad that fills the rectangle; setters mark only what a
 * real change affects.
 */
namespace Engine;

/// <summary>A texture of the interface.</summary>
public class RawImage : Graphic
{
    Texture? texture;
    Rect part = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => texture;
        set
        {
            if (ReferenceEquals(texture, value)) return;
            texture = value;
            // Both are needed: the built mesh names the texture, and so does MainTexture. A new
            // part alters only the quad's coordinates.
            SetVerticesDirty();
            SetMaterialDirty();
        }
    }

    /// <summary>The part that shows, 0 to 1.</summary>
    public Rect Part
    {
        get => part;
        set
        {
            if (part == value) return;
            part = value;
            SetVerticesDirty();
        }
    }

    public override Texture? MainTexture => texture.OrNull();

    protected internal override void Build(MeshBuilder mesh)
    {
        mesh.Texture = MainTexture;
        mesh.Quad(RectTr.Rect, part, Color);
    }
}
