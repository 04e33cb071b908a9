namespace Varnok;

/// <summary>The map of all regions.</summary>
public class WorldMapModule : Module
{
    /// <summary>The player goes from one region to another.</summary>
    public class RegionUpdating : MessageBase
    {
        public string Before = "", After = "";
    }
}
