/*
 * Finds which sprites lie under a point in the world. Areas are in a shared list while switched
 * on; At tests each with IsHit and then sorts the hits by the order in which DrawTree draws their
 * renderers.
 */
namespace Engine;

/// <summary>Makes the sprite on this node touchable where it is opaque.</summary>
public sealed class SpriteHitArea : ScriptComponent
{
    static readonly List<SpriteHitArea> enabled = [];
    static readonly List<IDrawn> order = [];

    SpriteRenderer? beside;

    SpriteRenderer? Renderer => beside ? beside : beside = GetComponent<SpriteRenderer>();

    /// <summary>Finds all areas under a point, front to back.</summary>
    public static void At(Vector2 world, List<SpriteHitArea> found)
    {
        found.Clear();
        foreach (var area in enabled)
            if (area.IsHit(world))
                found.Add(area);
        if (found.Count < 2) return;

        order.Clear();
        DrawTree.InDrawOrder(null, order);
        // Sorts by insertion, the last drawn first: places 2, 7, 5 in the drawing order become 7,
        // 5, 2.
        for (var i = 1; i < found.Count; i++)
            for (var j = i; j > 0 && order.IndexOf(found[j].Renderer!) > order.IndexOf(found[j - 1].Renderer!); j--)
                (found[j - 1], found[j]) = (found[j], found[j - 1]);
    }

    bool IsHit(Vector2 world)
    {
        if (!Renderer || !Renderer!.IsActiveAndEnabled || !Renderer.Sprite) return false;
        var sprite = Renderer.Sprite!;
        var rect = Renderer.LocalRect(sprite);
        var point = Vector3.Transform(new Vector3(world, 0), Node.ToLocal);
        var (u, v) = ((point.X - rect.x) / rect.width, (point.Y - rect.y) / rect.height);
        // Written as a negation so that NaN, as from 0 / 0 in a rectangle without width, is no
        // hit.
        if (!(u >= 0 && v >= 0 && u < 1 && v < 1)) return false;
        // The mask knows only the unflipped picture, so a flipped sprite touched at 0.2 is looked
        // up at 0.8. Without a mask the whole rectangle counts.
        return sprite.HitMask is not { } mask || mask.IsOpaque(new(Renderer.FlipX ? 1 - u : u, Renderer.FlipY ? 1 - v : v));
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        enabled.Add(this);
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        enabled.Remove(this);
    }
}
