namespace Varnok;

public record struct ObjectiveInfo(ObjectiveType ObjectiveType, int ObjectiveColor, int ObjectiveValue)
{
    public readonly string ObjectiveKey() => $"{ObjectiveType}{ObjectiveColor}";
}

/// <summary>One screen of a stage; they are played in order.</summary>
public class SceneInfo
{
    public PointI Origin;
}

public class OverlayTileInfo
{
    public OverlayTileType Type;
    public int Level;
}

public class GimmickInfo
{
    public GimmickType Type;
}

public class MufflerInfo
{
    public List<PointI> Cells = [];
}

/// <summary>Pieces that fall into one cell leave at the other.</summary>
public class PortalInfo
{
    public PointI In, Out;
}

public class MagicianHatInfo
{
    public List<SummonGroup> SummonGroups = [];
}
