namespace Engine;

public enum ImageType { Simple, Sliced, Tiled, Filled }
public enum FillMethod { Horizontal, Vertical, Radial }

/// <summary>A picture of the interface; without a sprite a plain rectangle.</summary>
public class Image : Graphic
{
    public Sprite? Sprite { get; set; }
    public ImageType Type { get; set; }

    /// <summary>Repeats the edges of a sliced picture a whole number of times; null: as the sprite says.</summary>
    public bool? TileEdges { get; set; }
    public bool PreserveAspect { get; set; }
    public FillMethod Fill { get; set; }
    public bool FillReversed { get; set; }

    /// <summary>Kept between 0 and 1.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>Takes the authored size of the picture.</summary>
    public void FitToSprite() => throw new NotImplementedException();
    protected internal override void Build(MeshBuilder mesh) => throw new NotImplementedException();
}
