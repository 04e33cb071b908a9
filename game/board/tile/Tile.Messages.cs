namespace Varnok;

public abstract partial class Tile
{
    // Each piece sends the same message objects again and again, so handlers must not keep them.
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

    /// <summary>The base of all messages that a piece sends about itself, with the piece as the filter for handlers.</summary>
    public abstract class TileMessageBase : MessageBase
    {
        public Tile Tile = null!;
        public PointI Cell;
    }

    /// <summary>Sent when a piece has entered the grid.</summary>
    public class Deployed : TileMessageBase;

    /// <summary>Sent when a piece has come to rest after a swap.</summary>
    public class Swapped : TileMessageBase;
    public class Idled : TileMessageBase;

    /// <summary>Sent when a piece falls by one cell on the grid; <see cref="TileMessageBase.Cell"/> is the new cell already.</summary>
    public class BeginDrop : TileMessageBase
    {
        public PointI FromCell;
    }

    /// <summary>Sent when a piece falls on from the cell that it has just reached.</summary>
    public class DropContinue : TileMessageBase;

    /// <summary>Sent when a piece has landed.</summary>
    public class Dropped : TileMessageBase;

    public abstract class DestroyMessageBase : TileMessageBase
    {
        public EntityBase OrderEntity = null!;

        /// <summary>True when the piece only lost a level and stays on the board.</summary>
        public bool StillAlive;
        public PointI DestroyCell;
        public DestroyType DestroyType;
        public bool DestroyedCompeletely;
    }

    public class DestroyBegined : DestroyMessageBase;
    public class Destroyed : DestroyMessageBase;

    /// <summary>Sent when a piece has left the board without being destroyed.</summary>
    public class Exiled : TileMessageBase
    {
        public PointI ExiledCell;
    }

    /// <summary>Sent when a piece has faded out, as a shuffle asked it to.</summary>
    public class FadedOut : TileMessageBase;

    /// <summary>Sent when a piece was taken off the grid to be moved to another cell.</summary>
    public class Isolated : TileMessageBase;

    protected void Dispatch(TileMessageBase msg)
    {
        (msg.Tile, msg.Cell) = (this, Cell);
        msg.Dispatch(this);
    }
}
