using System.Collections;

namespace Varnok;

/// <summary>Darkens everything except some cells, for a lesson or an active tool. Panels get messages and darken themselves.</summary>
public class Focusing : ResettableEntity
{
    const string FILL_MASK = "Stage/FocusFill", CORNER_IN_MASK = "Stage/FocusCornerIn", CORNER_OUT_MASK = "Stage/FocusCornerOut";
    const float FOCUS_ALPHA = 0.8f, TWEEN_DURATION = 0.2f;

    /// <summary>How many cells the dark area extends beyond the scene, which is more than any window shows.</summary>
    const float BORDER = 60;

    /// <summary>The corners of a cell, each with the angle that turns the rounded mask to fit it.</summary>
    static readonly (PointI Corner, float Angle)[] quarters = [(new(1, -1), 0), (new(-1, -1), 90), (new(-1, 1), 180), (new(1, 1), 270)];

    readonly FocusingBegin focusingBeginMsg = new();
    readonly FocusingUpdate focusingUpdateMsg = new();
    readonly FocusingEnd focusingEndMsg = new();
    readonly ItemModule.IsItemUsableQuery isItemUsableQry = new();
    readonly List<SpriteRenderer> masks = [];

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;
    [SceneNode("2DRoot", "Focusing")] readonly Transform focusingTr = null!;
    [Managed] Chore maskingTween = null!;
    bool isTutorialFocusing;

    /// <summary>Sent when the screen gets dark. The flags say which panels and buttons get dark, too.</summary>
    public class FocusingBegin : MessageBase
    {
        public bool IsHideClearInfoPanel, IsHideActionCount, IsHideObjectiveGroup, IsHideStageNumberPanel;
        public bool IsHideEraserButton, IsHideScissorsButton, IsHideHammerButton;

        /// <summary>The cells that stay bright.</summary>
        public List<PointI> Cells = [];

        /// <summary>Resets the message, so that everything gets dark.</summary>
        public void Clear()
        {
            IsHideClearInfoPanel = IsHideActionCount = IsHideObjectiveGroup = IsHideStageNumberPanel = true;
            IsHideEraserButton = IsHideScissorsButton = IsHideHammerButton = true;
            Cells.Clear();
        }
    }

    public class FocusingUpdate : MessageBase
    {
        public float Alpha;
    }

    public class FocusingEnd : MessageBase;

    public bool IsShown => masks.Count > 0;

    protected override bool OnSetup()
    {
        isTutorialFocusing = false;
        maskingTween = Chore.Create(FadeIn);
        return true;
    }

    protected override void OnCleanup() => TemplatePool.DespawnAll(masks);

    /// <summary>Darkens the screen as the message says.</summary>
    void Begin()
    {
        focusingBeginMsg.Dispatch();

        // Cells without a place on the board are darkened, too.
        List<PointI> cells = [];
        for (var y = 0; y < stageData.Size.y; y++)
            for (var x = 0; x < stageData.Size.x; x++)
                if (grid.IsInsideActiveArea(new(x, y)))
                    cells.Add(new(x, y));
        if (cells.Count == 0) return;
        foreach (var cell in cells)
            if (IsOpen(cell)) AddFocusCell(cell);
            else AddActiveCell(cell);
        var (min, max) = (cells[0], cells[0]);
        foreach (var cell in cells)
        {
            min = new(Math.Min(min.x, cell.x), Math.Min(min.y, cell.y));
            max = new(Math.Max(max.x, cell.x), Math.Max(max.y, cell.y));
        }
        AddOuterMasks(min, max);
    }

    void End()
    {
        focusingEndMsg.Dispatch();
        maskingTween.Cancel();
        TemplatePool.DespawnAll(masks);
    }

    bool IsOpen(PointI cell) => focusingBeginMsg.Cells.Contains(cell);

    /// <summary>Returns how many of the two neighbours at this corner of the cell are bright.</summary>
    int OpenSides(PointI cell, PointI corner) => (IsOpen(cell + new PointI(corner.x, 0)) ? 1 : 0) + (IsOpen(cell + new PointI(0, corner.y)) ? 1 : 0);

    /// <summary>Rounds a bright cell at the outer corners of the bright area.</summary>
    void AddFocusCell(PointI cell)
    {
        foreach (var (corner, angle) in quarters)
            if (OpenSides(cell, corner) == 0)
                AddQuarter(CORNER_OUT_MASK, cell, corner, angle);
    }

    /// <summary>Darkens a cell, with rounded corners where the bright area bends around it.</summary>
    void AddActiveCell(PointI cell)
    {
        if (!Coordinates.GetNeighbours(cell).Any(IsOpen))
        {
            AddPart(FILL_MASK, cell.ToVector2(), angle: 0, size: Vector2.One);
            return;
        }
        foreach (var (corner, angle) in quarters)
            if (OpenSides(cell, corner) == 2) AddQuarter(CORNER_IN_MASK, cell, corner, angle);
            else AddQuarter(FILL_MASK, cell, corner, angle: 0);
    }

    void AddOuterMasks(PointI min, PointI max)
    {
        var size = new Vector2(max.x - min.x + 1, max.y - min.y + 1);
        var centre = new Vector2(min.x + max.x, min.y + max.y) / 2;
        var away = (size + new Vector2(BORDER)) / 2;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            AddPart(FILL_MASK, centre + new Vector2(0, side * away.Y), angle: 0, size: new(size.X + 2 * BORDER, BORDER));
            AddPart(FILL_MASK, centre + new Vector2(side * away.X, 0), angle: 0, size: new(BORDER, size.Y));
        }
    }

    void AddQuarter(string name, PointI cell, PointI corner, float angle) => AddPart(name, cell.ToVector2() + corner.ToVector2() / 4, angle, size: new(0.5f));

    /// <param name="size">The size in cells. The mask's picture is half a cell wide.</param>
    void AddPart(string name, Vector2 centre, float angle, Vector2 size)
    {
        if (TemplatePool.Spawn(name, focusingTr, "Mask")?.GetComponent<SpriteRenderer>() is not { } mask) return;
        mask.Transform.LocalEuler = new(0, 0, angle);
        mask.Transform.LocalScale = new(2 * size, 1);
        Coordinates.SetCellPos(mask.Transform, centre);
        mask.SortingOrder = (int)StageSortingOrder.Focusing;
        mask.Color = Color.White.WithAlpha(FOCUS_ALPHA);
        mask.SetActive(true);
        masks.Add(mask);
    }

    void SetMaskAlpha(float alpha)
    {
        foreach (var mask in masks) mask.Color = Color.White.WithAlpha(alpha);
        focusingUpdateMsg.Alpha = alpha;
        focusingUpdateMsg.Dispatch();
    }

    IEnumerator FadeIn() => TweenAnimation.Over(TWEEN_DURATION, rate => SetMaskAlpha(rate * FOCUS_ALPHA));

    bool TakesTool(PointI cell)
    {
        isItemUsableQry.Cell = cell;
        return isItemUsableQry.Query() && isItemUsableQry.IsItemUsable;
    }

    void EndToolFocus()
    {
        if (!isTutorialFocusing) End();
    }

    [Handler]
    void Handler(StageTutorial.FocusingBegin msg)
    {
        if (IsShown) End();
        focusingBeginMsg.Clear();
        focusingBeginMsg.IsHideActionCount = !msg.HighlightActionCount;
        focusingBeginMsg.IsHideObjectiveGroup = !msg.HighlightObjectiveGroup;
        focusingBeginMsg.IsHideEraserButton = !msg.HighlightEraserButton;
        focusingBeginMsg.IsHideScissorsButton = !msg.HighlightScissorsButton;
        focusingBeginMsg.IsHideHammerButton = !msg.HighlightHammerButton;
        focusingBeginMsg.Cells.AddRange(msg.Cells);
        isTutorialFocusing = true;
        Begin();
    }

    [Handler]
    void Handler(StageTutorial.FocusingEnd msg)
    {
        isTutorialFocusing = false;
        End();
    }

    [Handler]
    void Handler(ItemButton.Activated msg)
    {
        if (isTutorialFocusing) return;
        if (IsShown) End();
        focusingBeginMsg.Clear();
        focusingBeginMsg.IsHideEraserButton = msg.ItemButton is not EraserButton;
        focusingBeginMsg.IsHideScissorsButton = msg.ItemButton is not ScissorsButton;
        focusingBeginMsg.IsHideHammerButton = msg.ItemButton is not HammerButton;
        focusingBeginMsg.Cells.AddRange(grid.ActiveCells.Where(TakesTool));
        Begin();
        SetMaskAlpha(0);
        maskingTween.Execute();
    }

    [Handler] void Handler(ItemModule.UseFinished msg) => EndToolFocus();
    [Handler] void Handler(ItemButton.Deactivaed msg) => EndToolFocus();
}
