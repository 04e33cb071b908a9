namespace Varnok;

/// <summary>A short-lived light that pieces near it reflect. None is lit as long as no picture of a piece has a relief to reflect it.</summary>
public abstract class TileLight : EntityBase
{
    public abstract class TileLightMessageBase : MessageBase
    {
        public TileLight Light = null!;
    }

    public class Setuped : TileLightMessageBase;
    public class Moved : TileLightMessageBase;
    public class CleaningUp : TileLightMessageBase;

    /// <summary>In cells.</summary>
    public Vector2 Position { get; protected set; }

    public virtual bool IsInRange(Vector2 cellPos) => false;
    public virtual void ApplyMaterialProperty(MaterialPropertyBlock propertyBlock, Vector2 cellPos) { }

    /// <summary>What a piece reflects that no light reaches.</summary>
    public static void ApplyDarkness(MaterialPropertyBlock propertyBlock) { }

    /// <summary>A flash that ends by itself. Ranges are cells, times seconds.</summary>
    public static void Flash(PointI cell, Color color, float minRange, float maxRange, float lifeTime, float delay, float intensity) { }

    /// <summary>One that runs ahead of a flight. Speed is cells a second.</summary>
    public static void Fly(PointI cell, PointI dir, float speed, Color color, float minRange, float maxRange, float lifeTime, float delay, float intensity) { }
}
