namespace Varnok;

public partial class WorldMapModule
{
    /// <summary>The map begins to open.</summary>
    public class WorldMapOpened : MessageBase;

    /// <summary>The map has gone, and the room is back.</summary>
    public class WorldMapClosed : MessageBase;

    /// <summary>The icon of a region was clicked, whether it is locked or not.</summary>
    public class RegionClicked : MessageBase
    {
        public string RegionId = "";
    }

    /// <summary>The icon of a region whose event is over was clicked.</summary>
    public class UnselectableRegionClicked : MessageBase
    {
        public string RegionId = "";
    }

    /// <summary>The player goes from one region to another.</summary>
    public class RegionUpdating : MessageBase
    {
        public string Before = "", After = "";
    }
}
