namespace Varnok;

public abstract partial class Bomb
{
    static readonly Dye.IsStainedBombQuery isStainedQuery = new();

    // One of each for every bomb, used again and again.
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

    /// <summary>It has ended; the judge puts it back into its pool.</summary>
    public class Complete : BombMessageBase;

    public class DestroyCell : BombMessageBase
    {
        public PointI Cell;

        /// <summary>What stood there, if anything.</summary>
        public Tile? TargetTile;
        public bool IsDestroyCompletely;
    }

    /// <summary>The bomb came to another cell.</summary>
    public class Located : BombMessageBase
    {
        public PointI Cell;
    }

    /// <summary>The moment of the bang.</summary>
    public class Bursted : BombMessageBase
    {
        public PointI Cell;
    }

    /// <summary>It passed over a bomb tile that is younger than itself.</summary>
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
