namespace Engine;

/// <summary>Shows a texture in the interface.</summary>
public class RawImage : Graphic
{
    public Texture? Texture
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            field = value;
            SetVerticesDirty();
            SetMaterialDirty();
        }
    }

    /// <summary>The part of the texture that shows, in fractions from 0 to 1.</summary>
    public Rect Part
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            SetVerticesDirty();
        }
    } = new(0, 0, 1, 1);

    public override Texture? MainTexture => Texture.OrNull();

    protected internal override void Build(MeshBuilder mesh)
    {
        mesh.Texture = MainTexture;
        mesh.Quad(RectTr.Rect, Part, Color);
    }
}
