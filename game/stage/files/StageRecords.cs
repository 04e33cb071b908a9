namespace Varnok;

public record struct ObjectiveInfo(ObjectiveType ObjectiveType, int ObjectiveColor, int ObjectiveValue)
{
    public readonly string ObjectiveKey() => $"{ObjectiveType}{ObjectiveColor}";
}

/// <summary>One scene of a stage, which fills the screen. The scenes are played in order.</summary>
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

/// <summary>The two cells of a portal: pieces that fall into one come out of the other.</summary>
public class PortalInfo
{
    public PointI In, Out;
}

public class MagicianHatInfo
{
    public List<SummonGroup> SummonGroups = [];
}
