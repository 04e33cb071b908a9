namespace Engine;

/// <summary>From where particles start, and which way: outward from a point, circle or ring, else up along the node.</summary>
public enum EmitShape { Point, Circle, Ring, Box, Cone, Line }
public enum ParticleBlend { Normal, Additive }

/// <summary>Whether the scale of the nodes above counts too.</summary>
public enum ParticleScaling { Hierarchy, Own }

/// <summary>Particles that leave at once, at a time.</summary>
public sealed class Burst
{
    public float Time { get; set; }
    public int Count { get; set; } = 10;
}

/// <summary>Many small sprites that fly and fade. Activating the node starts it afresh.</summary>
public sealed partial class ParticleSystem : Renderer
{
    public float Duration { get; set; } = 1;
    public float Delay { get; set; }

    /// <summary>How many particles begin each second.</summary>
    public float Rate { get; set; }

    /// <summary>Units a second faster each second, downwards.</summary>
    public float Gravity { get; set; }

    /// <summary>Part of the speed that is lost each second.</summary>
    public float Drag { get; set; }
    public bool Loop { get; set; }

    /// <summary>Particles go along when the node moves.</summary>
    public bool LocalSpace { get; set; }
    public FloatRange Life { get; set; } = 1;
    public FloatRange Speed { get; set; }

    /// <summary>Height in units; the width follows from the sprite.</summary>
    public FloatRange Size { get; set; } = 1;

    /// <summary>Degrees.</summary>
    public FloatRange Rotation { get; set; }

    /// <summary>Degrees a second.</summary>
    public FloatRange Spin { get; set; }
    public ColorRange StartColor { get; set; } = Color.White;
    public List<Burst> Bursts { get; set; } = [];
    public EmitShape Shape { get; set; }

    /// <summary>Width and height; circles and rings take the width for their diameter.</summary>
    public Vector2 ShapeSize { get; set; }

    /// <summary>How far a cone opens, in degrees.</summary>
    public float ShapeAngle { get; set; }

    /// <summary>Each particle takes one of them; without any they are soft dots.</summary>
    public List<Sprite> Sprites { get; set; } = [];
    public AnimationCurve? SizeOverLife { get; set; }
    public Gradient? ColorOverLife { get; set; }

    /// <summary>Lengthens particles along their way by so many seconds of it.</summary>
    public float Stretch { get; set; }
    public ParticleBlend Blend { get; set; }
    public ParticleScaling Scaling { get; set; }

    /// <summary>New particles may come, or old ones still fly.</summary>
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

    /// <summary>Begins from the start; what still flies goes on.</summary>
    public void Play()
    {
        (isPlaying, time, owed) = (true, -Delay, 0);
        lastPlace = CurrentPlace;
    }

    /// <summary>Lets no new particles begin; those that fly go on.</summary>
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
