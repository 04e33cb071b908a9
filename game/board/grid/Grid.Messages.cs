namespace Varnok;

public partial class Grid
{
    // All messages but the last are reused for the next dispatch, so handlers must not keep them.

    public class Occupied : MessageBase
    {
        public Tile Tile = null!;
        public PointI Cell;
    }

    public class Unoccupied : MessageBase
    {
        public PointI Cell;
    }

    public class Locked : MessageBase
    {
        public readonly List<PointI> Cells = [];
        public EntityBase Entity = null!;
    }

    public class Unlocked : MessageBase
    {
        public readonly List<PointI> Cells = [];
        public EntityBase Entity = null!;
    }

    /// <summary>Sent when another scene of the stage begins.</summary>
    public class ActiveAreaChanged : MessageBase
    {
        public RectI ActiveArea;
    }
}
