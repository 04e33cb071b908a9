using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Draws a ribbon behind a moving node. It starts empty whenever the node is activated.</summary>
public sealed class TrailRenderer : Renderer
{
    readonly record struct Step(Vector2 Position, float Age, float Scale);

    /// <summary>The places that the node has passed, the oldest first.</summary>
    readonly List<Step> steps = [];
    readonly List<RibbonPoint> band = [];

    /// <summary>How long a piece of the ribbon stays, in seconds.</summary>
    public float Time { get; set; } = 0.5f;

    /// <summary>The width of the ribbon, from the node (0) to its end (1).</summary>
    public AnimationCurve? Width { get; set; }
    public Gradient? Color { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var around = new Bounds(Node.ToWorld.Translation, default);
            foreach (var step in steps) around.Encapsulate(new Vector3(step.Position, 0));
            return around;
        }
    }

    public void Clear() => steps.Clear();

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Clear();
    }

    protected internal override void OnLateUpdate()
    {
        var seconds = Engine.Time.Delta;
        if (seconds <= 0) return;
        var gone = 0;
        var all = CollectionsMarshal.AsSpan(steps);
        for (var i = 0; i < all.Length; i++)
        {
            all[i] = all[i] with { Age = all[i].Age + seconds };
            if (all[i].Age >= Time) gone = i + 1;
        }
        steps.RemoveRange(0, gone);
        var place = FlatPlace.Of(Node, ownScale: false);
        if (steps.Count == 0 || Vector2.DistanceSquared(steps[^1].Position, place.Origin) > 1e-6f) steps.Add(new(place.Origin, 0, place.Scale));
    }

    private protected override void AddTo(DrawList list)
    {
        if (steps.Count < 2) return;
        band.Clear();
        foreach (var step in steps)
        {
            var along = MathF.Min(step.Age / Time, 0.9999f);
            Color32 color = Color?.Evaluate(along) ?? Engine.Color.White.WithAlpha(1 - along);
            band.Add(new(step.Position, (Width?.Evaluate(along) ?? 0.1f) * step.Scale, color.Premultiplied(), along));
        }
        Ribbon.Add(list, CollectionsMarshal.AsSpan(band), closed: false, SharedMaterial, Block);
    }
}
