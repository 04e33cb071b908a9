namespace Varnok;

/// <summary>The map of all regions.</summary>
public partial class WorldMapModule : Module
{
    public bool IsWorldMapOpened() => false;
}
