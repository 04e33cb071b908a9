namespace Varnok;

/// <summary>
/// A light on the board that pieces with a relief picture reflect. It sends messages about itself, by which each piece finds the light
/// that shines on it. Positions and ranges are in cells, times in seconds of game time.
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

    /// <summary>The light has full intensity up to the smaller distance, and none from the greater one on.</summary>
    public RangeI LightRange { get; private set; }

    /// <summary>Seconds since the light began to shine; negative while its delay lasts.</summary>
    protected float Age => Time.Now - startTime;

    /// <summary>Shows a flash that ends by itself.</summary>
    public static FlashTileLight Flash(PointI cell, Color color, int minRange, int maxRange, float lifeTime, float delay, float intensity)
    {
        var light = new FlashTileLight();
        light.Setup(new(cell.ToVector2(), color, new(minRange, maxRange), lifeTime, delay, intensity));
        return light;
    }

    /// <summary>Shows the golden light that flies along a row or column with a rocket, and ends by itself.</summary>
    public static MovingTileLight Fly(PointI cell, PointI dir)
    {
        var light = new MovingTileLight();
        light.Setup(new(
            From: cell.ToVector2(), Dir: dir.ToVector2(), Speed: 20, RoundBomb.LightColor, Range: new(1, 3),
            LifeTime: 1, Delay: 0.1f, Intensity: 1.9f));
        return light;
    }

    public bool IsInRange(Vector2 cellPos) => Vector2.Distance(cellPos, Position) < LightRange.max;

    /// <summary>Returns what a piece at this position reflects of the light.</summary>
    public Glint GlintAt(Vector2 cellPos)
    {
        // The y axis is turned, because rows count downwards and the world upwards.
        var way = new Vector2(cellPos.X - Position.X, Position.Y - cellPos.Y);
        var distance = way.Length();
        var share = distance <= LightRange.min ? 1 : distance >= LightRange.max ? 0 : (LightRange.max - distance) / LightRange.Width;
        var direction = distance > 0 ? way / distance : Vector2.Zero;
        return new(new(direction, 0), ColorTowards(direction), share * SpecularIntensity, SpecularShiness);
    }

    protected virtual Color ColorTowards(Vector2 direction) => SpecularColor;

    /// <summary>Finishes the set-up of a light, which begins dark.</summary>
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

    /// <summary>Returns the part of an interval that has passed, from 0 to 1.</summary>
    protected static float Rate(float elapsed, float interval) => elapsed < 0 ? 0 : elapsed >= interval ? 1 : elapsed / interval;

    /// <summary>Returns the brightness of a flash that rises, stays, and fades at the end of its life time, from 0 to 1.</summary>
    protected float Flare(float lifeTime, float riseShare, float fallShare)
    {
        var fall = lifeTime * fallShare;
        return Easing.BackOut(Rate(Age, lifeTime * riseShare)) * (1 - Easing.BackOut(Rate(Age - (lifeTime - fall), fall)));
    }
}
