/*
 * Draws the pieces of one lesson step on a canvas sheet and takes them away again. DrawPieces runs
 * when a step begins, and RemovePieces when it ends or the stage is cleaned up. Pieces get fixed
 * places in units of 74 per cell, and FollowBoard moves and scales the whole sheet so that they
 * stay on their cells. Spawned nodes, effects and endless hand animations are kept in lists,
 * because removal works only through these. Boxes and images have their own list, as a touch can
 * remove them before the step is over.
 */
using System.Collections;

namespace Varnok;

// The part of a lesson that shows texts, pictures, arrows and hands. They are placed in cells from the board's top left corner, on a sheet
// that follows the board when the camera or the window changes.
public partial class StageTutorial
{
    /// <summary>The size of a cell on the sheet in canvas units, which is its size in a window of 1280 x 720.</summary>
    public const float CELL_UNITS = 74;

    const float FONT_SIZE_BASED_CELL_SIZE = 75;
    const float HAND_CELLS = 1.2f, HAND_ANGLE = 30;
    const string CANVAS = "UIRoot/StageTutorialCanvas", SHEET = CANVAS + "/Sheet";

    /// <summary>
    /// Turns the corner of a cell into its centre, and also serves as the middle anchor of a piece.
    /// </summary>
    static readonly Vector2 half = new(0.5f);

    readonly List<SceneNode> boxesAndImages = [], arrowsAndHands = [];
    readonly List<Chore> handChores = [];
    readonly List<FXPlayer> handEffects = [];

    [SceneObject("UIRoot/Camera")] readonly Camera uiCamera = null!;
    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [SceneObject(SHEET)] readonly RectTransform sheet = null!;
    [Injection] readonly StageCameraController stageCameraController = null!;

    /// <param name="cell">The position in cells, where whole numbers are the corners of cells.</param>
    public Vector3 CellToUI(Vector2 cell) => uiCamera.ScreenToWorld(stageCameraController.Camera.WorldToScreen(Coordinates.CellToWorld(cell - half)));

    /// <summary>Sets the text and the size of a box.</summary>
    public static void Fill(TutorialTextBox box, StageTutorialAction.TextBox words, PartnerCharacter partner)
    {
        box.SetText(TutorialTextBox.SetGuide(partner, words.Text ?? ""), CELL_UNITS / FONT_SIZE_BASED_CELL_SIZE);
        box.SetRect(words.Size.x * CELL_UNITS, words.Size.y * CELL_UNITS);
    }

    /// <summary>
    /// Rows count downwards but the canvas counts upwards, so y is negated. The centre of cell (2,
    /// 1) is (2.5, 1.5) in cells and (185, -111) on the sheet.
    /// </summary>
    static Vector2 OnSheet(Vector2 cell) => new Vector2(cell.X, -cell.Y) * CELL_UNITS;
    static Vector2 CentreOf(PointI cell) => OnSheet(cell.ToVector2() + half);
    static Vector2 CentreOf(PointF position, PointF size) => OnSheet(new(position.x + size.x / 2, position.y + size.y / 2));

    /// <summary>
    /// UpdateStep repeats this each frame while a step is shown, so the pieces never need new
    /// places of their own.
    /// </summary>
    void FollowBoard()
    {
        var corner = CellToUI(Vector2.Zero);
        // The distance between two neighbouring cell corners is the present width of a cell.
        // Divided by the canvas scale it is in canvas units: a cell 37 units wide gives a sheet
        // scale of 0.5.
        var scale = (CellToUI(Vector2.UnitX).X - corner.X) / canvas.Transform.WorldScale.X / CELL_UNITS;
        sheet.Position = corner with { Z = sheet.Position.Z };
        sheet.LocalScale = new(scale, scale, 1);
    }

    void DrawPieces(StageTutorialAction step)
    {
        // The sheet must fit the board before anything appears, since UpdateStep adjusts it only
        // from a later frame on.
        FollowBoard();
        foreach (var words in step.TextBoxes) DrawTextBox(words);
        foreach (var picture in step.Images) DrawImage(picture);
        foreach (var (cell, side) in StageTutorialInfo.Resolve(step.Arrows, StageTutorialInfo.DIRECTIONS)) DrawArrow(cell, side);
        new DrawArrowBegin
        {
            ActionCount = step.ActionCountArrow,
            EraserButton = step.EraserButtonArrow,
            ScissorsButton = step.ScissorsButtonArrow,
            HammerButton = step.HammerButtonArrow,
        }.Dispatch();
        foreach (var (cell, dir) in StageTutorialInfo.Resolve(step.Hands, StageTutorialInfo.DIRECTIONS_WITH_CENTER)) DrawHand(cell, dir);
    }

    /// <summary>
    /// Returns null, and adds nothing to the list, when the template gives no node with a
    /// RectTransform. The caller must then skip the piece. The list passed in decides when the
    /// piece is removed.
    /// </summary>
    RectTransform? Spawn([Names(NameKind.Template)] string template, string name, Vector2 place, List<SceneNode> pieces)
    {
        if (TemplatePool.Spawn(template, sheet, name) is not { Transform: RectTransform tr } node) return null;
        tr.AnchorMin = tr.AnchorMax = half;
        tr.AnchoredPosition = place;
        pieces.Add(node);
        return tr;
    }

    /// <summary>
    /// Stretches the piece to a size in cells, whatever size its template has: a picture 100 units
    /// wide that shall fill one cell gets the scale 0.74.
    /// </summary>
    static void Show(RectTransform piece, Vector2 cells, float angle)
    {
        piece.LocalScale = new(cells * CELL_UNITS / piece.Rect.Size, 1);
        piece.LocalEuler = new(0, 0, angle);
        piece.SetActive(true);
    }

    void DrawTextBox(StageTutorialAction.TextBox words)
    {
        if (Spawn(TutorialTextBox.TEMPLATE, "TutorialTextBox", CentreOf(words.Position, words.Size), boxesAndImages) is not { } tr) return;
        var box = tr.GetComponent<TutorialTextBox>()!;
        // Fill sets the box's own width and height, so unlike pictures it isn't stretched through
        // Show, which would distort the letters.
        Fill(box, words, stageData.PlayInfo.Partner);
        box.SetTouchEnable(false);
        box.SetCharacterSortingOrder(canvas.SortingOrder + 1);
        tr.SetActive(true);
        box.SetCursorBlink(true);
        box.PlayTween();
    }

    void DrawImage(StageTutorialAction.Image picture)
    {
        if (Spawn("UI/TutorialImage", "Image", CentreOf(picture.Position, picture.Size), boxesAndImages) is not { } tr) return;
        tr.GetComponent<Image>()!.Sprite = StageTutorialAction.GetSprite(picture.SpritePath);
        Show(tr, new(picture.Size.x, picture.Size.y), angle: 0);
    }

    /// <param name="side">The side of the cell on which the arrow is.</param>
    void DrawArrow(PointI cell, PointI side)
    {
        // The arrow lies in the neighbouring cell on that side, and its angle is measured from the
        // left side.
        if (Spawn("UI/TutorialArrow", "Arrow", CentreOf(cell + side), arrowsAndHands) is { } arrow)
            Show(arrow, Vector2.One, Coordinates.GetAngle(PointI.Left, side));
    }

    void DrawHand(PointI cell, PointI dir)
    {
        if (Spawn("UI/TutorialHand", "Hand", CentreOf(cell), arrowsAndHands) is not { } hand) return;
        Show(hand, new(HAND_CELLS), HAND_ANGLE);
        // A zero direction means a tap on the cell, any other a drag. For a drag from cell (2, 3)
        // by (1, 0), the hand goes from (185, -259) to (259, -259) and the effect lies between
        // them at (222, -259).
        var (from, to) = (CentreOf(cell), CentreOf(cell + dir));
        var effect = dir == PointI.Zero
            ? FXPlayer.Spawn("FX/Template/Fx_touch_up", new(from, 0), angle: 0, scale: 100, SHEET)
            : FXPlayer.Spawn("FX/Template/Fx_touch_drag", new((from + to) / 2, 0), Coordinates.GetAngle(PointI.Left, dir), scale: 85, SHEET);
        effect.SetSortingOrder(canvas.SortingOrder - 1);
        handEffects.Add(effect);
        var chore = Chore.Create(dir == PointI.Zero ? TapChore(hand, effect) : DragChore(hand, effect, from, to));
        handChores.Add(chore);
        chore.Execute();
    }

    /// <summary>
    /// Shows one of the hand's two pictures and holds it for the given time. The template must have
    /// both children, "Short" and "Long".
    /// </summary>
    static IEnumerator Pose(Transform hand, bool isPressing, float seconds)
    {
        hand.FindBelow("Short")!.SetActive(isPressing);
        hand.FindBelow("Long")!.SetActive(!isPressing);
        yield return WaitFor.GameSeconds(seconds);
    }

    /// <summary>
    /// Repeats a double tap every 1.05 seconds until the chore is cancelled; the effect starts with
    /// the first press.
    /// </summary>
    static IEnumerator TapChore(RectTransform hand, FXPlayer effect)
    {
        yield return Pose(hand, isPressing: false, seconds: 0.15f);
        while (true)
        {
            effect.Run();
            yield return Pose(hand, isPressing: true, seconds: 0.15f);
            yield return Pose(hand, isPressing: false, seconds: 0.15f);
            yield return Pose(hand, isPressing: true, seconds: 0.15f);
            yield return Pose(hand, isPressing: false, seconds: 0.6f);
            effect.Stop();
        }
    }

    static IEnumerator DragChore(RectTransform hand, FXPlayer effect, Vector2 from, Vector2 to)
    {
        while (true)
        {
            // Each round of one second starts by putting the hand back, as the slide has left it
            // at the target.
            hand.AnchoredPosition = from;
            yield return Pose(hand, isPressing: false, seconds: 0.2f);
            yield return Pose(hand, isPressing: true, seconds: 0.15f);
            effect.Run();
            yield return TweenAnimation.Slide(hand, from, to, duration: 0.45f, Easing.Linear);
            yield return WaitFor.GameSeconds(0.2f);
            effect.Stop();
        }
    }

    void RemoveBoxesAndImages() => TemplatePool.DespawnAll(boxesAndImages);

    void RemovePieces()
    {
        // The animations never end by themselves. They are cancelled first, or they would go on
        // moving hands and starting effects that have been given back.
        foreach (var chore in handChores) chore.Cancel();
        handChores.Clear();

        // At the end of a stage, all effects have already been cleaned up.
        foreach (var effect in handEffects.Where(effect => effect.IsInitialized)) effect.Cleanup();
        handEffects.Clear();

        // The arrow's template is also used elsewhere, where it must have its own size.
        foreach (var piece in arrowsAndHands) piece.Transform.LocalScale = Vector3.One;
        TemplatePool.DespawnAll(arrowsAndHands);
        RemoveBoxesAndImages();
    }
}
