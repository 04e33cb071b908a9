namespace Engine;

/// <summary>A texture of the interface.</summary>
public class RawImage : Graphic
{
    public Texture? Texture { get; set; }

    /// <summary>The part that shows, 0 to 1.</summary>
    public Rect Part { get; set; } = new(0, 0, 1, 1);
    public override Texture? MainTexture => Texture;

    protected internal override void Build(MeshBuilder mesh) => throw new NotImplementedException();
}
