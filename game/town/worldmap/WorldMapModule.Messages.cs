namespace Varnok;

public partial class WorldMapModule
{
    /// <summary>Sent when the world map begins to open.</summary>
    public class WorldMapOpened : MessageBase;

    /// <summary>Sent when the world map has closed and the room is visible again.</summary>
    public class WorldMapClosed : MessageBase;

    /// <summary>Sent when the player clicks the icon of a region, even if it is locked.</summary>
    public class RegionClicked : MessageBase
    {
        public string RegionId = "";
    }

    /// <summary>Sent when the player clicks the icon of a region whose event is over.</summary>
    public class UnselectableRegionClicked : MessageBase
    {
        public string RegionId = "";
    }

    /// <summary>Sent when the player goes from one region to another.</summary>
    public class RegionUpdating : MessageBase
    {
        public string Before = "", After = "";
    }
}
