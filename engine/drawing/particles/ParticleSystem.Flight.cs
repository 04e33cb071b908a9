/*
 * Moves an effect's particles on through time and starts new ones. In each step Advance first lets
 * Fly age, move and drop the particles there are; then, while the effect plays, Emit finds what
 * falls due in the step and Start adds it, one particle at a time. The live particles are the
 * first count entries of the array, in order of birth. FlatPlace boils the node's matrix down to a
 * flat position, angle and scale, which world particles take on at birth and local ones only when
 * they are drawn.
 */
namespace Engine;

public sealed partial class ParticleSystem
{
    const int MostParticles = 2000;

    struct Particle
    {
        /// <summary>Where the particle is and how it moves: in the node's coordinates in local space, else in the world.</summary>
        public Vector2 Position, Velocity;
        /// <summary>
        /// Turn and Spin are in radians, unlike the settings in degrees that they come from.
        /// </summary>
        public float Age, Life, Size, Turn, Spin;
        public Color Color;
        public int Sprite;
    }

    Particle[] particles = new Particle[16];
    int count;
    bool isPlaying;
    /// <summary>
    /// The time is negative during the delay. What is owed is the fraction of a particle that Rate
    /// has earned but that has not started yet.
    /// </summary>
    float time, owed;
    /// <summary>
    /// The node's place at the last step while playing, or at Play; Emit spreads start places back
    /// towards it.
    /// </summary>
    FlatPlace lastPlace;

    FlatPlace CurrentPlace => FlatPlace.Of(Node, Scaling == ParticleScaling.Own);

    void Advance(float seconds)
    {
        if (seconds <= 0 || !IsAlive) return;
        Fly(seconds);
        // After a stop the old particles have still flown above, but nothing new starts.
        if (!isPlaying) return;

        var place = CurrentPlace;
        var from = time;
        time += seconds;
        // A step that crosses the end of the delay counts only from 0: from -0.01 to 0.02,
        // particles are due for 0.02 seconds.
        if (time > 0) Emit(MathF.Max(0, from), time, place);
        lastPlace = place;
        if (time < Duration) return;
        // The remainder carries over into the next round, so loops keep their rhythm: with a
        // duration of 1, a time of 1.05 becomes 0.05. A loop without a duration ends here like a
        // single run.
        if (Loop && Duration > 0) time %= Duration;
        else isPlaying = false;
    }

    void Fly(float seconds)
    {
        // The exponential makes the loss the same however the time is cut into frames: two half
        // steps multiply to one whole.
        var slowed = MathF.Exp(-Drag * seconds);
        // Gravity is in the node's units. World particles need it scaled here; local ones are
        // scaled when drawn.
        var fall = new Vector2(0, -Gravity * seconds * (LocalSpace ? 1 : lastPlace.Scale));
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            // A dead particle is passed over without raising kept, so a later live one overwrites
            // it and the order stays.
            if (particle.Age >= particle.Life) continue;
            particle.Velocity = (particle.Velocity + fall) * slowed;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
            if (kept != i) particles[kept] = particle;
            kept++;
        }
        count = kept;
    }

    /// <summary>Starts the particles that are due between two times; a loop may end in between.</summary>
    void Emit(float from, float to, in FlatPlace place)
    {
        var end = Loop ? to : MathF.Min(to, Duration);
        foreach (var burst in Bursts)
            if (IsDue(burst.Time, from, to))
                for (var i = 0; i < burst.Count; i++)
                    Start(place, 0);

        if (end <= from) return;
        // Fractions carry over: a rate of 50 over 0.03 seconds owes 1.5, so one particle starts
        // and 0.5 waits for the next step.
        owed += Rate * (end - from);
        var whole = (int)owed;
        owed -= whole;
        for (var i = 0; i < whole; i++)
        {
            // Start places are spread over the way since the last frame, or a fast emitter would leave clots.
            var back = (i + 0.5f) / whole;
            // A share of 0 is now and 1 is the last step; two particles get 0.25 and 0.75. Each is
            // as old as its place is far back.
            Start(LocalSpace ? place : FlatPlace.Between(place, lastPlace, back), back * (end - from));
        }
    }

    bool IsDue(float moment, float from, float to)
    {
        if (moment >= from && moment < to && (moment <= Duration || from == 0)) return true;
        // Finds bursts of the next round: with a duration of 1, a step from 0.95 to 1.05 starts a
        // burst set at 0. The next step begins at 0.05 and so doesn't repeat it.
        return Loop && Duration > 0 && moment + Duration >= from && moment + Duration < to;
    }

    void Start(in FlatPlace place, float age)
    {
        if (count == MostParticles) return;
        // Must come before the reference below is taken, which would otherwise point into the old
        // array.
        if (count == particles.Length) Array.Resize(ref particles, count * 2);
        var random = EngineRandom.ForLooks;
        var (position, direction) = StartOf(random);
        var speed = Speed.At(random.Value);
        ref var particle = ref particles[count++];
        particle = new()
        {
            Position = position, Velocity = direction * speed, Age = age, Life = Life.At(random.Value), Size = Size.At(random.Value),
            Turn = Rotation.At(random.Value) * EngineMath.DegToRad, Spin = Spin.At(random.Value) * EngineMath.DegToRad,
            Color = StartColor.At(random.Value), Sprite = Sprites.Count > 1 ? random.Range(0, Sprites.Count) : 0,
        };
        // Local particles keep the node's coordinates; the rest turns a world particle by the
        // node's place at its birth, so later moves of the node don't carry it along.
        if (LocalSpace) return;
        particle.Position = place.ToWorld(position);
        particle.Velocity = place.Turned(particle.Velocity) * place.Scale;
        particle.Size *= place.Scale;
        particle.Turn += place.Angle;
        // Makes up for the flight since birth, as Fly has already run in this step.
        particle.Position += particle.Velocity * age;
    }

    (Vector2 Position, Vector2 Direction) StartOf(RandomSource random)
    {
        var up = new Vector2(0, 1);
        var around = random.Value * MathF.Tau;
        var outward = new Vector2(MathF.Cos(around), MathF.Sin(around));
        switch (Shape)
        {
            // The root spreads particles evenly over the area: a quarter of them fall within half
            // the radius, which holds a quarter of the circle.
            case EmitShape.Circle: return (outward * (ShapeSize.X / 2 * MathF.Sqrt(random.Value)), outward);
            case EmitShape.Ring: return (outward * (ShapeSize.X / 2), outward);
            case EmitShape.Box: return (new Vector2(random.Value - 0.5f, random.Value - 0.5f) * ShapeSize, up);
            case EmitShape.Line: return (new((random.Value - 0.5f) * ShapeSize.X, 0), up);
            case EmitShape.Cone:
                var place = random.Value - 0.5f;
                // In a cone with a width the lean follows the start place, so the paths fan out:
                // at the right edge, an angle of 60 leans 30 degrees to the right. Without a width
                // the lean is drawn by itself.
                var lean = (ShapeSize.X > 0 ? place : random.Value - 0.5f) * ShapeAngle * EngineMath.DegToRad;
                return (new(place * ShapeSize.X, 0), new(MathF.Sin(lean), MathF.Cos(lean)));
            default: return (Vector2.Zero, outward);
        }
    }
}

/// <summary>The position, z rotation and scale of a node, as effects see it; they ignore turns about other axes.</summary>
internal readonly record struct FlatPlace(Vector2 Origin, float Angle, float Scale, Vector2 Right)
{
    public static FlatPlace Of(SceneNode node, bool ownScale)
    {
        ref readonly var place = ref node.ToWorld;
        // A node that is turned on its side still has the length of the axis it was turned about, so the longer axis counts.
        var right = new Vector2(place.M11, place.M12);
        var up = new Vector2(place.M21, place.M22);
        var (width, height) = (right.Length(), up.Length());
        // When the x axis has all but vanished, its direction is taken from the y axis, turned a
        // quarter clockwise; a node of no size counts as unturned.
        var direction = width >= height * 0.01f && width > 0 ? right / width : height > 0 ? new Vector2(up.Y, -up.X) / height : new(1, 0);
        var scale = ownScale ? MathF.Abs(node.LocalScale.X) : MathF.Max(width, height);
        return new(new(place.M41, place.M42), MathF.Atan2(direction.Y, direction.X), scale, direction);
    }

    /// <summary>
    /// Only the origin is blended; angle and scale stay those of the first place.
    /// </summary>
    public static FlatPlace Between(in FlatPlace a, in FlatPlace b, float part) => a with { Origin = Vector2.Lerp(a.Origin, b.Origin, part) };

    /// <summary>
    /// Right is the cosine and sine of the angle, so this rotates without scaling.
    /// </summary>
    public Vector2 Turned(Vector2 v) => new(v.X * Right.X - v.Y * Right.Y, v.X * Right.Y + v.Y * Right.X);
    public Vector2 ToWorld(Vector2 local) => Origin + Turned(local) * Scale;
}
