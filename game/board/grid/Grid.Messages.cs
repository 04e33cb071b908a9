namespace Varnok;

public partial class Grid
{
    // All but the last are used again for the next dispatch: handlers keep nothing of them.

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

    /// <summary>Another scene is played.</summary>
    public class ActiveAreaChanged : MessageBase
    {
        public RectI ActiveArea;
    }
}
