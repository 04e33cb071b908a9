namespace Varnok;

/// <summary>A bomb that lies on the board.</summary>
public class BombTile : Tile, IPoolableEntity<BombType, int>
{
    public class Used : MessageBase
    {
        public BombTile Tile = null!;
    }

    public class BurstSelf : MessageBase
    {
        public BombTile Tile = null!;
    }

    [TemplatePool("Stage/TileView", "2DRoot/Stage")]
    public override TileView View { get; protected set; } = null!;

    public BombType BombType { get; private set; }

    /// <summary>It has been set off.</summary>
    public bool IsUsed { get; private set; }

    /// <summary>Hits that it takes.</summary>
    public int Level { get; private set; }

    public static BombTile Spawn(BombType bombType) => Spawn(bombType, 1);
    public static BombTile Spawn(BombType bombType, int level) => EntityPool<BombTile>.SpawnSetup(bombType, level)!;

    public bool Setup(BombType bombType, int level)
    {
        BeginSetup();
        OnSetup();
        (BombType, Level) = (bombType, level);
        return EndSetup();
    }
}
