/*
 * Holds the components and assets that content tests create from templates, with defaults that
 * show whether a value was set. Lamp and Bulb print their state as one line, so a test can compare
 * many members at once.
 */
namespace Engine.Tests;

/// <summary>
/// The gaps make a value differ from its position: Gay is the second name but is stored as 2.
/// </summary>
public enum Mood { Calm, Gay = 2, Wild = 4 }

/// <summary>A component with one member of every type that a template can set.</summary>
public sealed class Lamp : ScriptComponent
{
    public int Watts;
    public Color Tint { get; set; } = Color.White;
    public Mood Mood;
    public Vector2 Lean;
    public AnimationCurve? Flicker;
    public SceneNode? Post;
    public Lamp? Next;
    public Lamp[] Chain = [];
    public SceneNode? Spare;
    public List<int> Steps = [1, 2];
    public List<Bulb> Bulbs = [];
    public Bulb Main = new();
    /// <summary>
    /// Private, so the attribute is what opens it to templates, under the name glow instead of the
    /// field's own.
    /// </summary>
    [Setting("glow")] float secretGlow;

    /// <summary>Can't be set by a template, as only the component itself may write it.</summary>
    public int Burned { get; private set; }

    /// <summary>
    /// Counts over the whole test process, so a test must reset it or compare with an earlier
    /// count.
    /// </summary>
    public static int Woken;
    protected internal override void OnWake() => Woken++;

    public override string ToString() =>
        $"{Watts} W {(Color32)Tint} {Mood} lean {Lean.X},{Lean.Y} flicker {Flicker?.Evaluate(1)} glow {secretGlow} post {Post.OrNull()?.Name} next {Next.OrNull()?.Name} "
        + $"chain [{string.Join(' ', Chain.Select(lamp => lamp.Name))}] steps [{string.Join(' ', Steps)}] bulbs [{string.Join(' ', Bulbs)}] main {Main}";
}

public sealed class BrokenLamp : ScriptComponent
{
    /// <summary>
    /// Lets a test see what becomes of a template when a component can't be constructed.
    /// </summary>
    public BrokenLamp() => throw new InvalidOperationException("no oil");
}

public sealed class Bulb
{
    public string Name = "";
    public float Power { get; set; } = 1;
    public SceneNode? Socket;
    public List<Bulb> Spares = [];

    /// <summary>
    /// A bulb b of power 2 with no socket and one spare c prints as b:2@(c:1@). Spares print
    /// themselves in turn, so a bulb mustn't be among its own spares.
    /// </summary>
    public override string ToString() => $"{Name}:{Power}@{Socket.OrNull()?.Name}{(Spares.Count > 0 ? $"({string.Join(' ', Spares)})" : "")}";
}

public sealed class LampPrices : DataAsset
{
    public List<string> Names = [];
    public Dictionary<string, int> NotWritable = [];
    public List<Bulb> Offers = [];
    public Gradient? Shades;
}
