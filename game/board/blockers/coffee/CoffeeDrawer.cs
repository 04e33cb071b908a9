using System.Collections;

namespace Varnok;

/// <summary>Draws all coffee as one stain. Its parts lie on the corners of cells: point (x, y) is the top left of cell (x, y).</summary>
public class CoffeeDrawer : ResettableEntity<CoffeeChecker>
{
    // New coffee appears after this delay, when the splash effect has come down.
    const float TWEEN_DELAY = 0.3f, TWEEN_TIME = 0.1f;

    readonly Dictionary<PointI, (Shape Shape, SpriteRenderer Sprite)> parts = [];
    readonly List<(SpriteRenderer Sprite, TimeTracker Time)> adds = [], removes = [];
    readonly Chore tweenChore;

    [Injection] readonly StageData stageData = null!;

    CoffeeChecker checker = null!;

    public CoffeeDrawer() => tweenChore = new(TweenChore);

    /// <summary>Which cells around a corner have coffee: above left, above right, below left, below right.</summary>
    public readonly record struct Shape(bool A, bool B, bool C, bool D)
    {
        public int GetPlaceCount() => (A ? 1 : 0) + (B ? 1 : 0) + (C ? 1 : 0) + (D ? 1 : 0);
        public string GetTemplateName() => $"Coffee_{(A ? "1" : "")}{(B ? "2" : "")}{(C ? "3" : "")}{(D ? "4" : "")}";
    }

    protected override bool OnSetup(CoffeeChecker owner)
    {
        checker = owner;
        UpdateImages(instant: true);
        return true;
    }

    protected override void OnCleanup()
    {
        tweenChore.Cancel();
        foreach (var (sprite, _) in removes) TemplatePool.Despawn(sprite);
        foreach (var (_, sprite) in parts.Values) TemplatePool.Despawn(sprite);
        removes.Clear();
        adds.Clear();
        parts.Clear();
    }

    static TimeTracker StartTween() => TimeTracker.Create(TWEEN_DELAY, TWEEN_TIME, ClockType.EngineFrameTime);

    void UpdateImages(bool instant)
    {
        for (var y = 0; y <= stageData.Size.y; y++)
            for (var x = 0; x <= stageData.Size.x; x++)
                CheckPosition(new(x, y), instant);
        if (adds.Count > 0) tweenChore.Execute();
    }

    /// <summary>Updates the stain at a corner. It shrinks at once; when it grows, the new part fades in over the old one.</summary>
    void CheckPosition(PointI point, bool instant)
    {
        var shape = new Shape(checker.IsCoffee(point.NextLT), checker.IsCoffee(point.NextTop), checker.IsCoffee(point.NextLeft), checker.IsCoffee(point));
        var old = parts.GetValueOrDefault(point);
        if (shape == old.Shape) return;
        var fades = !instant && shape.GetPlaceCount() >= old.Shape.GetPlaceCount();
        if (parts.Remove(point)) RemoveTemplate(old.Sprite, fades);
        if (shape != default) AddTemplate(shape, point, fades);
    }

    void AddTemplate(Shape shape, PointI point, bool fades)
    {
        var node = TemplatePool.Spawn("Stage/" + shape.GetTemplateName(), "2DRoot", null, Coordinates.CellToWorld(point.ToVector2() - new Vector2(0.5f)))!;
        var sprite = node.GetComponent<SpriteRenderer>()!;
        sprite.SetSortingOrder(StageSortingOrder.Tile_1);
        sprite.Color = Color.White with { a = fades ? 0 : 1 };
        node.SetActive(true);
        parts[point] = (shape, sprite);
        if (fades) adds.Add((sprite, StartTween()));
    }

    void RemoveTemplate(SpriteRenderer sprite, bool fades)
    {
        adds.RemoveAll(add => add.Sprite == sprite);
        sprite.SetSortingOrder(StageSortingOrder.Tile);
        if (fades) removes.Add((sprite, StartTween()));
        else TemplatePool.Despawn(sprite);
    }

    IEnumerator TweenChore()
    {
        while (adds.Count + removes.Count > 0)
        {
            yield return WaitFor.Update();
            foreach (var (sprite, time) in adds) sprite.Color = Color.White with { a = Easing.CubicOut(time.IntervalRate01) };
            foreach (var (sprite, time) in removes)
                if (time.IsIntervalOver)
                    TemplatePool.Despawn(sprite);
            adds.RemoveAll(static add => add.Time.IsIntervalOver);
            removes.RemoveAll(static remove => remove.Time.IsIntervalOver);
        }
    }

    [Handler] void Handler(CoffeeChecker.CoffeeCountUpdate msg) => UpdateImages(instant: false);
}
