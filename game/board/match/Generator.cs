namespace Varnok;

/// <summary>Lets new pieces fall in at the upper end of a column.</summary>
public abstract class Generator : EntityBase
{
    public class Setuped : MessageBase
    {
        public Generator Generator = null!;
    }

    public class Spawned : MessageBase
    {
        public Generator Generator = null!;
        public Tile Tile = null!;
    }

    public PointI Cell { get; protected set; }

    /// <summary>Its cell is empty and free.</summary>
    public virtual bool IsSpawnable() => false;

    /// <summary>It can produce that kind.</summary>
    public virtual bool IsSpawn(SpawnTile spawnTile) => false;

    protected override void OnCleanup() { }

    protected bool EndSetup(PointI cell)
    {
        Cell = cell;
        return EndSetup(new Setuped { Generator = this });
    }
}

/// <summary>Random colours.</summary>
public class BasicGenerator : Generator, IResettableEntity<PointI>
{
    public bool Setup(PointI cell)
    {
        BeginSetup();
        return EndSetup(cell);
    }
}

/// <summary>Kinds by weight.</summary>
public class ProbabilityGenerator : Generator, IResettableEntity<PointI, SpawnInfo>
{
    public bool Setup(PointI cell, SpawnInfo spawnInfo)
    {
        BeginSetup();
        return EndSetup(cell);
    }
}

/// <summary>A programme of steps.</summary>
public class SequentialGenerator : Generator, IResettableEntity<PointI, SpawnInfo>
{
    public bool Setup(PointI cell, SpawnInfo spawnInfo)
    {
        BeginSetup();
        return EndSetup(cell);
    }
}

/// <summary>Ice creams now and then, and random colours.</summary>
public class IcecreamGenerator : Generator, IResettableEntity<PointI>
{
    public bool Setup(PointI cell)
    {
        BeginSetup();
        return EndSetup(cell);
    }
}
