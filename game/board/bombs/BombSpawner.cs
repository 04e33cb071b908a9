namespace Varnok;

/// <summary>Starts bombs for bombs: an explosion asks for the next one instead of knowing its kind.</summary>
public class BombSpawner : ResettableEntity
{
    public abstract class SpawnMessageBase : MessageBase
    {
        public IBombSpawnable Spawner = null!;
        public PointI Cell;

        protected void Dispatch(IBombSpawnable spawner, PointI cell)
        {
            Spawner = spawner;
            Cell = cell;
            Dispatch();
        }
    }

    /// <summary>What a bomb tile of that type does.</summary>
    public class Spawn : SpawnMessageBase
    {
        public BombType BombType;

        public void Dispatch(IBombSpawnable spawner, BombType bombType, PointI cell)
        {
            BombType = bombType;
            Dispatch(spawner, cell);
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
            Dir = dir;
            DeployOrder = deployOrder;
            Dispatch(spawner, cell);
        }
    }

    /// <summary>A butterfly, which may carry a bomb.</summary>
    public class SpawnButterfly : SpawnMessageBase
    {
        public BombType BombType;

        public void Dispatch(IBombSpawnable spawner, PointI cell, BombType bombType)
        {
            BombType = bombType;
            Dispatch(spawner, cell);
        }
    }

    /// <summary>A plain butterfly that sets out along a heading.</summary>
    public class SpawnAngledButterfly : SpawnMessageBase
    {
        /// <summary>Radians, clockwise from up.</summary>
        public float Angle;

        public void Dispatch(IBombSpawnable spawner, PointI cell, float angle)
        {
            Angle = angle;
            Dispatch(spawner, cell);
        }
    }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }

    [Handler] void Handler(Spawn msg) => Bomb.Spawn(msg.Spawner, msg.BombType, msg.Cell);
    [Handler] void Handler(SpawnStraight msg) => Bomb<StraightBomb>.Spawn(msg.Spawner, msg.Cell, msg.Dir, msg.DeployOrder);
    [Handler] void Handler(SpawnButterfly msg) => Bomb<ButterflyBomb>.Spawn(msg.Spawner, msg.Cell, msg.BombType);
    [Handler] void Handler(SpawnAngledButterfly msg) => Bomb<ButterflyBomb>.Spawn(msg.Spawner, msg.Cell, msg.Angle);
}
