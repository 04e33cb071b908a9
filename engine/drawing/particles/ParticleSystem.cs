namespace Engine;

/// <summary>Where particles start, and which way they fly: outward from a point, circle or ring, else up along the node.</summary>
public enum EmitShape { Point, Circle, Ring, Box, Cone, Line }
public enum ParticleBlend { Normal, Additive }

/// <summary>Whether particles are scaled by all nodes above, too, or only by their own node.</summary>
public enum ParticleScaling { Hierarchy, Own }

/// <summary>A number of particles that start at once, at a given time.</summary>
public sealed class Burst
{
    public float Time { get; set; }
    public int Count { get; set; } = 10;
}

/// <summary>Lets many small sprites fly and fade. Activating the node starts the effect anew.</summary>
public sealed partial class ParticleSystem : Renderer
{
    public float Duration { get; set; } = 1;
    public float Delay { get; set; }

    /// <summary>How many particles start in each second.</summary>
    public float Rate { get; set; }

    /// <summary>How much faster particles fall with each second, in units a second.</summary>
    public float Gravity { get; set; }

    /// <summary>The rate at which particles lose speed: 1 leaves some 37% of it after a second.</summary>
    public float Drag { get; set; }
    public bool Loop { get; set; }

    /// <summary>Whether particles move along with the node.</summary>
    public bool LocalSpace { get; set; }
    public FloatRange Life { get; set; } = 1;
    public FloatRange Speed { get; set; }

    /// <summary>The height of a particle in units; its width follows from the sprite.</summary>
    public FloatRange Size { get; set; } = 1;

    /// <summary>The angle at which a particle starts, in degrees.</summary>
    public FloatRange Rotation { get; set; }

    /// <summary>The degrees that a particle turns in a second.</summary>
    public FloatRange Spin { get; set; }
    public ColorRange StartColor { get; set; } = Color.White;
    public List<Burst> Bursts { get; set; } = [];
    public EmitShape Shape { get; set; }

    /// <summary>The width and height of the place where particles start; circles and rings take the width as their diameter.</summary>
    public Vector2 ShapeSize { get; set; }

    /// <summary>How far a cone opens, in degrees.</summary>
    public float ShapeAngle { get; set; }

    /// <summary>The sprites of which each particle takes one; without any, particles are soft dots.</summary>
    public List<Sprite> Sprites { get; set; } = [];
    public AnimationCurve? SizeOverLife { get; set; }
    public Gradient? ColorOverLife { get; set; }

    /// <summary>Lengthens particles along their way, by the distance that they fly in so many seconds.</summary>
    public float Stretch { get; set; }
    public ParticleBlend Blend { get; set; }
    public ParticleScaling Scaling { get; set; }

    /// <summary>True while new particles may still start or old ones fly.</summary>
    public new bool IsAlive => isPlaying || count > 0;

    public override Bounds Bounds
    {
        get
        {
            var place = CurrentPlace;
            var around = new Bounds(new(place.Origin, 0), default);
            for (var i = 0; i < count; i++)
            {
                ref var particle = ref particles[i];
                var reach = new Vector3(particle.Size, particle.Size, 0) * (LocalSpace ? place.Scale : 1);
                around.Encapsulate(new Bounds(new(LocalSpace ? place.ToWorld(particle.Position) : particle.Position, 0), reach));
            }
            return around;
        }
    }

    /// <summary>Begins the effect from its start; particles that still fly go on.</summary>
    public void Play()
    {
        (isPlaying, time, owed) = (true, -Delay, 0);
        lastPlace = CurrentPlace;
    }

    /// <summary>Lets no new particles start; those that fly go on.</summary>
    public void Stop() => isPlaying = false;

    public void Clear() => count = 0;

    public void SetBurstCount(int index, int count) => Bursts[index].Count = count;

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Clear();
        Play();
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        Stop();
        Clear();
    }

    protected internal override void OnLateUpdate() => Advance(Time.Delta);
}
