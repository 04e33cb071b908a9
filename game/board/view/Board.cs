namespace Varnok;

/// <summary>
/// The cell plates and the stitched rim around them, laid once for a play. The rim follows which cells belong to the board, not what
/// stands on them.
/// </summary>
public class Board : ResettableEntity
{
    readonly List<SceneNode> parts = [];

    [SceneObject("2DRoot/Background")] Transform boardRoot = null!;
    [Injection] StageData stageData = null!;
    [Injection] Grid grid = null!;

    protected override bool OnSetup()
    {
        ForEachCell(AddPlate);
        // The rim lies over all plates.
        ForEachCell(AddRim);
        return true;
    }

    protected override void OnCleanup() => TemplatePool.DespawnAll(parts);

    void ForEachCell(Action<PointI> action)
    {
        for (var x = 0; x < stageData.Size.x; x++)
            for (var y = 0; y < stageData.Size.y; y++)
                action(new(x, y));
    }

    void AddPlate(PointI cell)
    {
        if (!IsFilled(cell)) return;
        Add("Stage/BoardFill", cell, 0, 0);
        Add("Stage/Cell", cell, 0, 0, StageSortingOrder.Cell);
    }

    void AddRim(PointI cell)
    {
        if (IsFilled(cell)) AddOuterRim(cell);
        else AddInnerCorners(cell);
    }

    void AddOuterRim(PointI cell)
    {
        var (top, right, bottom, left) = (IsFilled(cell, 0, -1), IsFilled(cell, 1, 0), IsFilled(cell, 0, 1), IsFilled(cell, -1, 0));
        var (leftTop, rightTop) = (IsFilled(cell, -1, -1), IsFilled(cell, 1, -1));
        var (rightBottom, leftBottom) = (IsFilled(cell, 1, 1), IsFilled(cell, -1, 1));

        // A side is one cell long. Where the rim runs straight on, a second one covers the seam to the next cell.
        if (!top) AddSide("Top", cell, new(0, -0.5f), right && !rightTop, new(0.5f, -0.5f));
        if (!right) AddSide("Right", cell, new(0.5f, 0), bottom && !rightBottom, new(0.5f, 0.5f));
        if (!bottom) AddSide("Bottom", cell, new(0, 0.5f), right && !rightBottom, new(0.5f, 0.5f));
        if (!left) AddSide("Left", cell, new(-0.5f, 0), bottom && !leftBottom, new(-0.5f, 0.5f));

        if (!top && !left && !leftTop) Add("Stage/BoardCornerOutLT", cell, -0.5f, -0.5f);
        if (!top && !right && !rightTop) Add("Stage/BoardCornerOutRT", cell, 0.5f, -0.5f);
        if (!bottom && !right && !rightBottom) Add("Stage/BoardCornerOutRB", cell, 0.5f, 0.5f);
        if (!bottom && !left && !leftBottom) Add("Stage/BoardCornerOutLB", cell, -0.5f, 0.5f);
    }

    void AddInnerCorners(PointI cell)
    {
        var (top, right, bottom, left) = (IsFilled(cell, 0, -1), IsFilled(cell, 1, 0), IsFilled(cell, 0, 1), IsFilled(cell, -1, 0));
        if (top && left) Add("Stage/BoardCornerInLT", cell, -0.5f, -0.5f);
        if (top && right) Add("Stage/BoardCornerInRT", cell, 0.5f, -0.5f);
        if (bottom && right) Add("Stage/BoardCornerInRB", cell, 0.5f, 0.5f);
        if (bottom && left) Add("Stage/BoardCornerInLB", cell, -0.5f, 0.5f);
    }

    void AddSide(string side, PointI cell, Vector2 offset, bool goesOn, Vector2 seam)
    {
        Add("Stage/BoardSide" + side, cell, offset.X, offset.Y);
        if (goesOn) Add("Stage/BoardSide" + side, cell, seam.X, seam.Y);
    }

    /// <param name="x">From the middle of the cell, in cells.</param>
    void Add(string template, PointI cell, float x, float y, StageSortingOrder order = StageSortingOrder.Board)
    {
        if (TemplatePool.Spawn(template, boardRoot) is not { } part) return;
        part.SetActive(true);
        Coordinates.SetCellPos(part.Transform, new(cell.x + x, cell.y + y));
        part.GetComponent<SpriteRenderer>()!.SetSortingOrder(order);
        parts.Add(part);
    }

    bool IsFilled(PointI cell, int x, int y) => IsFilled(new(cell.x + x, cell.y + y));
    bool IsFilled(PointI cell) => grid.IsInside(cell) && !stageData.IsBlocked(cell);
}
