namespace Varnok;

public abstract partial class Bomb
{
    static readonly Dye.IsStainedBombQuery isStainedQuery = new();

    // Each explosion sends the same message objects again and again, so handlers must not keep them.
    readonly Spawned spawnedMsg = new();
    readonly Complete completeMsg = new();
    readonly DestroyCell destroyCellMsg = new();
    readonly Located locatedMsg = new();
    readonly Bursted burstedMsg = new();
    readonly SkippedUsingBombTile skippedUsingBombTileMsg = new();

    public abstract class BombMessageBase : MessageBase
    {
        public Bomb Bomb = null!;
    }

    public class Spawned : BombMessageBase
    {
        public IBombSpawnable Spawner = null!;
    }

    /// <summary>Sent when the explosion has ended; the judge then returns it to its pool.</summary>
    public class Complete : BombMessageBase;

    public class DestroyCell : BombMessageBase
    {
        public PointI Cell;

        /// <summary>The piece that stood in the cell; null when it was empty.</summary>
        public Tile? TargetTile;
        public bool IsDestroyCompletely;
    }

    /// <summary>Sent when the explosion has moved to another cell.</summary>
    public class Located : BombMessageBase
    {
        public PointI Cell;
    }

    /// <summary>Sent at the moment of the bang.</summary>
    public class Bursted : BombMessageBase
    {
        public PointI Cell;
    }

    /// <summary>Sent when the explosion spares a bomb that came onto the board after it began.</summary>
    public class SkippedUsingBombTile : BombMessageBase
    {
        public PointI Cell;
    }

    void Dispatch(BombMessageBase msg)
    {
        msg.Bomb = this;
        msg.Dispatch();
    }
}
