namespace Varnok;

public abstract partial class Tile
{
    // One of each for every piece, used again and again: handlers keep nothing of them.
    readonly Deployed deployedMsg = new();
    readonly Swapped swappedMsg = new();
    readonly Idled idledMsg = new();
    readonly BeginDrop beginDropMsg = new();
    readonly Dropped droppedMsg = new();
    readonly DropContinue dropContinueMsg = new();
    readonly DestroyBegined destroyBeginedMsg = new();
    readonly Destroyed destroyedMsg = new();
    readonly Exiled exiledMsg = new();
    readonly FadedOut fadedOutMsg = new();
    readonly Isolated isolatedMsg = new();

    /// <summary>What a piece tells of itself. Sent with the piece as filter.</summary>
    public abstract class TileMessageBase : MessageBase
    {
        public Tile Tile = null!;
        public PointI Cell;
    }

    /// <summary>It entered the grid.</summary>
    public class Deployed : TileMessageBase;

    /// <summary>It rests after a swap.</summary>
    public class Swapped : TileMessageBase;
    public class Idled : TileMessageBase;

    /// <summary>It fell by one cell on the grid; its cell is the new one already.</summary>
    public class BeginDrop : TileMessageBase
    {
        public PointI FromCell;
    }

    /// <summary>It falls on through the cell that it has reached.</summary>
    public class DropContinue : TileMessageBase;

    /// <summary>It landed.</summary>
    public class Dropped : TileMessageBase;

    public abstract class DestroyMessageBase : TileMessageBase
    {
        public EntityBase OrderEntity = null!;

        /// <summary>It only lost a level.</summary>
        public bool StillAlive;
        public PointI DestroyCell;
        public DestroyType DestroyType;
        public bool DestroyedCompeletely;
    }

    public class DestroyBegined : DestroyMessageBase;
    public class Destroyed : DestroyMessageBase;

    /// <summary>It left the board without being destroyed.</summary>
    public class Exiled : TileMessageBase
    {
        public PointI ExiledCell;
    }

    /// <summary>A shuffle has made it invisible.</summary>
    public class FadedOut : TileMessageBase;

    /// <summary>It was taken off the grid on its way to another cell.</summary>
    public class Isolated : TileMessageBase;

    protected void Dispatch(TileMessageBase msg)
    {
        (msg.Tile, msg.Cell) = (this, Cell);
        msg.Dispatch(this);
    }
}
