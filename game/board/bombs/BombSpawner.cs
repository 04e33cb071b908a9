namespace Varnok;

/// <summary>Starts explosions on behalf of others, so that an explosion needn't know the kind of the next one.</summary>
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

    /// <summary>Starts the explosion that belongs to a type of bomb.</summary>
    public class Spawn : SpawnMessageBase
    {
        public BombType BombType;

        public void Dispatch(IBombSpawnable spawner, BombType bombType, PointI cell)
        {
            BombType = bombType;
            Dispatch(spawner, cell);
        }
    }

    /// <summary>Starts a rocket that flies along a row or column.</summary>
    public class SpawnStraight : SpawnMessageBase
    {
        public PointI Dir;

        /// <summary>The deploy order at which the launching explosion began.</summary>
        public int DeployOrder;

        public void Dispatch(IBombSpawnable spawner, PointI cell, PointI dir, int deployOrder)
        {
            Dir = dir;
            DeployOrder = deployOrder;
            Dispatch(spawner, cell);
        }
    }

    /// <summary>Starts a butterfly, which may carry a bomb.</summary>
    public class SpawnButterfly : SpawnMessageBase
    {
        public BombType BombType;

        public void Dispatch(IBombSpawnable spawner, PointI cell, BombType bombType)
        {
            BombType = bombType;
            Dispatch(spawner, cell);
        }
    }

    /// <summary>Starts a butterfly without a bomb, in a given direction.</summary>
    public class SpawnAngledButterfly : SpawnMessageBase
    {
        /// <summary>The direction in radians, clockwise from up.</summary>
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
