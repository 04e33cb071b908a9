/*
 * Keeps one pooled sprite for each fill and rim part of the dyed area, keyed by name and position.
 * Draw compares the parts that the cells need with those in drawings, and Update fades the new
 * ones in. Each entry of fadingIn is also in drawings, so a part has to leave both together.
 */
namespace Varnok;

/// <summary>Draws the dyed cells, with an outline around them that is put together like the rim of the board.</summary>
public class DyeDrawer : ResettableEntity
{
    const float TWEEN_TIME = 1;

    readonly Dictionary<(string Name, Vector2 Position), Drawing> drawings = [];
    readonly List<Drawing> fadingIn = [];

    [SceneNode("2DRoot", "Dye")] readonly Transform dyeRootTr = null!;
    [Injection] readonly StageData stageData = null!;

    /// <summary>Shows these cells as dyed, and changes only what differs from the last time.</summary>
    public void Draw(HashSet<PointI> cells, bool tween)
    {
        HashSet<(string Name, Vector2 Position)> wanted =
            [.. cells.Select(cell => ("Fill", cell.ToVector2())), .. BoardLayout.Rim(stageData.Size, cells.Contains)];
        foreach (var (part, drawing) in drawings)
        {
            // Remove succeeds for a part that is already shown, which leaves only new ones in
            // wanted. With A and B shown and B and C wanted, B stays, A goes and C is added below.
            if (wanted.Remove(part)) continue;
            // A dictionary allows removal while it is enumerated but not adding, so new parts wait
            // until after the loop.
            drawings.Remove(part);
            // Otherwise Update would go on colouring a sprite that is back in the pool.
            fadingIn.Remove(drawing);
            TemplatePool.Despawn(drawing.Node);
        }
        foreach (var part in wanted) drawings[part] = Add(part.Name, part.Position, tween);
    }

    public override void Update()
    {
        foreach (var drawing in fadingIn) drawing.Sprite.Color = Color.White with { a = Easing.CubicOut(drawing.Time.IntervalRate01) };
        fadingIn.RemoveAll(static drawing => drawing.Time.IsIntervalOver);
    }

    protected override bool OnSetup() => true;

    protected override void OnCleanup()
    {
        foreach (var drawing in drawings.Values) TemplatePool.Despawn(drawing.Node);
        drawings.Clear();
        fadingIn.Clear();
    }

    Drawing Add(string name, Vector2 position, bool tween)
    {
        var node = TemplatePool.Spawn("Stage/Dye" + name, dyeRootTr, null, Coordinates.CellToWorld(position))!;
        var drawing = new Drawing(node, node.Transform.FindBelow("Sprite")!.GetComponent<SpriteRenderer>()!, TimeTracker.Create(TWEEN_TIME, ClockType.EngineFrameTime));
        // Set in both cases, because a reused sprite may have gone back half faded.
        drawing.Sprite.Color = Color.White with { a = tween ? 0 : 1 };
        node.SetActive(true);
        if (tween) fadingIn.Add(drawing);
        return drawing;
    }

    sealed record Drawing(SceneNode Node, SpriteRenderer Sprite, TimeTracker Time);
}
