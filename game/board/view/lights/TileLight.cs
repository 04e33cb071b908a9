namespace Varnok;

/// <summary>
/// A light on the board that pieces with a relief reflect. Lights announce themselves by messages, and each piece keeps the one that
/// shines on it. Positions and ranges are cells, times are seconds of game time.
/// </summary>
public abstract class TileLight : EntityBase
{
    public const string SPRITE_NORMAL_MAT = "Tile/Material/SpriteNormalMat";

    readonly Moved movedMsg = new();
    Vector2 position;
    float startTime;

    public abstract class TileLightMessageBase : MessageBase
    {
        public TileLight Light = null!;
    }

    public class Setuped : TileLightMessageBase;
    public class Moved : TileLightMessageBase;
    public class CleaningUp : TileLightMessageBase;

    public Vector2 Position
    {
        get => position;
        protected set
        {
            position = value;
            if (Scouter.IsActive()) return;
            movedMsg.Light = this;
            movedMsg.Dispatch();
        }
    }

    public Color SpecularColor { get; private set; }
    public float SpecularIntensity { get; protected set; }
    public float SpecularShiness { get; private set; }

    /// <summary>Full intensity up to the smaller distance, none from the greater one on.</summary>
    public RangeI LightRange { get; private set; }

    /// <summary>Seconds since the light's delay ended; negative before that.</summary>
    protected float Age => Time.Now - startTime;

    /// <summary>A flash that ends by itself.</summary>
    public static FlashTileLight Flash(PointI cell, Color color, int minRange, int maxRange, float lifeTime, float delay, float intensity)
    {
        var light = new FlashTileLight();
        light.Setup(new(cell.ToVector2(), color, new(minRange, maxRange), lifeTime, delay, intensity));
        return light;
    }

    /// <summary>The golden light that runs ahead of a flight along a row or column, and ends by itself.</summary>
    public static MovingTileLight Fly(PointI cell, PointI dir)
    {
        var light = new MovingTileLight();
        light.Setup(new(
            From: cell.ToVector2(), Dir: dir.ToVector2(), Speed: 20, RoundBomb.LightColor, Range: new(1, 3),
            LifeTime: 1, Delay: 0.1f, Intensity: 1.9f));
        return light;
    }

    public bool IsInRange(Vector2 cellPos) => Vector2.Distance(cellPos, Position) < LightRange.max;

    /// <summary>What a piece at that place reflects of this light.</summary>
    public Glint GlintAt(Vector2 cellPos)
    {
        // Rows count downwards, the world upwards.
        var way = new Vector2(cellPos.X - Position.X, Position.Y - cellPos.Y);
        var distance = way.Length();
        var share = distance <= LightRange.min ? 1 : distance >= LightRange.max ? 0 : (LightRange.max - distance) / LightRange.Width;
        var direction = distance > 0 ? way / distance : Vector2.Zero;
        return new(new(direction, 0), ColorTowards(direction), share * SpecularIntensity, SpecularShiness);
    }

    protected virtual Color ColorTowards(Vector2 direction) => SpecularColor;

    /// <summary>The last step of every kind's set-up. The light begins dark.</summary>
    protected bool EndSetup(Vector2 position, Color color, RangeI range, float delay = 0)
    {
        SpecularColor = color;
        SpecularIntensity = 0;
        SpecularShiness = NormalMapOptions.SpecularShiness;
        LightRange = range;
        startTime = Time.Now + delay;
        Position = position;
        return EndSetup(new Setuped { Light = this });
    }

    protected override void OnCleanup() => new CleaningUp { Light = this }.Dispatch();

    /// <summary>How much of an interval has passed, from 0 to 1.</summary>
    protected static float Rate(float elapsed, float interval) => elapsed < 0 ? 0 : elapsed >= interval ? 1 : elapsed / interval;

    /// <summary>Flares up, holds, and dies away at the end of the life time.</summary>
    protected float Flare(float lifeTime, float riseShare, float fallShare)
    {
        var fall = lifeTime * fallShare;
        return Easing.BackOut(Rate(Age, lifeTime * riseShare)) * (1 - Easing.BackOut(Rate(Age - (lifeTime - fall), fall)));
    }
}
