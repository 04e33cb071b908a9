namespace Varnok;

/// <summary>An explosion: short-lived, pooled, started by a bomb tile, a booster or another explosion.</summary>
public abstract partial class Bomb : EntityBase, IBombSpawnable
{
    public enum State { Execute, Completed }

    // All used again: handlers keep nothing of them.

    public abstract class BombMessageBase : MessageBase
    {
        public Bomb Bomb = null!;
    }

    public class Spawned : BombMessageBase
    {
        public IBombSpawnable Spawner = null!;
    }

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

    public IBombSpawnable Spawner { get; set; } = null!;
    public PointI Cell { get; protected set; }

    /// <summary>Clears one colour; some blockers only feel that.</summary>
    public virtual bool IsColorCube => false;

    /// <summary>Keeps its cells so long that pieces beside them need not wait for what comes through.</summary>
    public virtual bool HoldsBackSupply => false;

    /// <summary>Starts what a bomb tile of that type does; none for no type.</summary>
    public static Bomb? Spawn(IBombSpawnable spawner, BombType bombType, PointI cell) => null;

    protected override void OnCleanup() { }
}
