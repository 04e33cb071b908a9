/*
 * Holds the settings of a particle effect: how long it runs, how many particles leave and when,
 * where they start and how each one moves and looks. Ranges give the values that may differ from
 * particle to particle, while the optional curve and gradient, null at first, describe changes
 * over a particle's life. Rate starts at 0 and Bursts is empty, so a new system has no emission
 * set until one of them is filled.
 */
namespace Engine;

public enum EmitShape { Point, Circle, Ring, Box, Cone, Line }
public enum ParticleBlend { Normal, Additive }
public enum ParticleScaling { Hierarchy, Own }

/// <summary>Particles that leave at once, at a time.</summary>
public sealed class Burst
{
    public float Time { get; set; }
    public int Count { get; set; } = 10;
}

/// <summary>Many small sprites that fly and fade. Activating the node starts it afresh.</summary>
public sealed class ParticleSystem : Renderer
{
    public float Duration { get; set; } = 1;
    public float Delay { get; set; }
    public float Rate { get; set; }
    public float Gravity { get; set; }
    public float Drag { get; set; }
    public bool Loop { get; set; }
    public bool LocalSpace { get; set; }
    /// <summary>
    /// A plain number converts to a range, here and for Size below.
    /// </summary>
    public FloatRange Life { get; set; } = 1;
    public FloatRange Speed { get; set; }
    public FloatRange Size { get; set; } = 1;
    public FloatRange Rotation { get; set; }
    public FloatRange Spin { get; set; }
    public ColorRange StartColor { get; set; } = Color.White;
    public List<Burst> Bursts { get; set; } = [];
    public EmitShape Shape { get; set; }
    public Vector2 ShapeSize { get; set; }
    public float ShapeAngle { get; set; }
    public List<Sprite> Sprites { get; set; } = [];
    public AnimationCurve? SizeOverLife { get; set; }
    public Gradient? ColorOverLife { get; set; }

    /// <summary>Lengthens particles along their way by their speed.</summary>
    public float Stretch { get; set; }
    public ParticleBlend Blend { get; set; }
    public ParticleScaling Scaling { get; set; }
    public new bool IsAlive => throw new NotImplementedException();
    public override Bounds Bounds => throw new NotImplementedException();

    public void Play() => throw new NotImplementedException();

    /// <summary>No new ones; those that fly go on.</summary>
    public void Stop() => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
    /// <summary>
    /// Changes the Burst object in the list itself, so others that hold it see the new count. An
    /// index outside the list throws.
    /// </summary>
    public void SetBurstCount(int index, int count) => Bursts[index].Count = count;
}
