namespace Varnok;

/// <summary>Pieces that something on the board brings into play.</summary>
public class SummonGroup
{
    public List<SummonElement> Elements = [];

    /// <summary>Where they may appear.</summary>
    public List<PointI> Cells = [];
    public int Count;
}

public class SummonElement
{
    public SummonType Type;
    public int Level;
}
