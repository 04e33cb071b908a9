namespace Varnok;

/// <summary>Starts bombs for bombs: an explosion asks for the next one instead of knowing its kind.</summary>
public class BombSpawner : ResettableEntity
{
    public abstract class SpawnMessageBase : MessageBase
    {
        public IBombSpawnable Spawner = null!;
        public PointI Cell;
    }

    /// <summary>What a bomb tile of that type does.</summary>
    public class Spawn : SpawnMessageBase
    {
        public BombType BombType;

        public void Dispatch(IBombSpawnable spawner, BombType bombType, PointI cell)
        {
            (Spawner, BombType, Cell) = (spawner, bombType, cell);
            Dispatch();
        }
    }

    /// <summary>A flight along a row or column.</summary>
    public class SpawnStraight : SpawnMessageBase
    {
        public PointI Dir;

        /// <summary>Of the bomb that launches it.</summary>
        public int DeployOrder;

        public void Dispatch(IBombSpawnable spawner, PointI cell, PointI dir, int deployOrder)
        {
            (Spawner, Cell, Dir, DeployOrder) = (spawner, cell, dir, deployOrder);
            Dispatch();
        }
    }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }

    [Handler] void Handler(Spawn msg) => Bomb.Spawn(msg.Spawner, msg.BombType, msg.Cell);
    [Handler] void Handler(SpawnStraight msg) => Bomb<StraightBomb>.Spawn(msg.Spawner, msg.Cell, msg.Dir, msg.DeployOrder);
}
