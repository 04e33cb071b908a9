using System.Collections;

namespace Varnok;

/// <summary>
/// Turns touches on the board into taps, swipes to a neighbour, and double taps on a bomb. A swipe is a short drag, or a tap on a piece
/// followed by one on its neighbour.
/// </summary>
public partial class StageInputModule : Module
{
    const string PANEL = "ScreenCanvas/ScreenPanel";

    static readonly StateChanged stateChangedMsg = new();

    /// <summary>Whether it is the player's turn, and how many routines hold the board all the same.</summary>
    static (bool IsOn, int Holds) state;

    [SceneObject("UIRoot/ScreenCanvas")] readonly RectTransform canvas = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera camera = null!;
    [TemplatePool("Stage/Focus", "2DRoot")] readonly Transform focus = null!;
    [Injection] readonly Grid grid = null!;
    [Managed] Chore longPress = null!;

    // The current touch: its finger, where it began, and what has become of it.
    int pointerId;
    Vector2 downCellPos;
    PointI downCell;
    bool isDown, isDragged;

    /// <summary>The touched cell when its piece can't be moved, so that the touch can only be a tap; otherwise null.</summary>
    PointI? tappedCell;

    /// <summary>The cell that was tapped before, whose piece a tap on a neighbour would swap; null for none.</summary>
    PointI? selectedCell;

    /// <summary>Whether the board takes moves. Once the stage is decided it takes none, whoever asks for it.</summary>
    public static bool IsEnabled
    {
        get => state is { IsOn: true, Holds: 0 };
        set => Change(value, state.Holds);
    }

    /// <summary>Gets all messages about gestures instead of their normal handlers, while it is set.</summary>
    public static object? Receiver { get; set; }

    /// <summary>Lets the board take no moves until the end of the routine that yields this, whoever allows them meanwhile.</summary>
    public static ChoreInstruction Hold()
    {
        Change(state.IsOn, state.Holds + 1);
        return AtEnd.GiveBack(() => Change(state.IsOn, state.Holds - 1));
    }

    static void Change(bool isOn, int holds)
    {
        var wasEnabled = IsEnabled;
        state = (isOn && EntitySystem.Get<Stage>() is not { IsDecided: true }, holds);
        if (IsEnabled != wasEnabled) stateChangedMsg.Dispatch();
    }

    public override void OnRegistered()
    {
        canvas.SetActive(true);
        longPress = Chore.Create(WaitForLongPress);
        Reset();
    }

    public override void OnUnregistering()
    {
        Reset();
        canvas.SetActive(false);
    }

    void Reset()
    {
        isDown = false;
        tappedCell = selectedCell = null;
        focus.SetActive(false);
        longPress.Cancel();
    }

    void Press(PointerEvent pointer)
    {
        clickedMsg.Dispatch();
        if (!IsEnabled) return;
        var pos = Coordinates.ScreenToCellPos(pointer.Position, camera);
        var cell = Coordinates.RoundToCell(pos);
        if (!IsAllowed(cell)) return;
        // A second finger replaces the first.
        if (isDown && pointer.PointerId != pointerId) selectedCell = null;
        (isDown, isDragged, pointerId) = (true, false, pointer.PointerId);
        if (!grid.ActiveCells.Contains(cell))
        {
            Reset();
            canceledMsg.TargetCell = cell;
            canceledMsg.Dispatch();
            return;
        }
        var distance = downCell.TaxiDistance(cell);
        var tile = grid.GetTile(cell);
        if (tile == null && (distance < 2 || selectedCell == null)) (downCellPos, downCell) = (pos, cell);
        else if (tile?.IsSwapable() == true)
        {
            (downCellPos, downCell) = (pos, cell);
            if (distance <= 1 && selectedCell != null) longPress.Execute();
            else ShowFocus(cell);
        }
        else tappedCell = cell;
    }

    void Drag(PointerEvent pointer)
    {
        if (!IsEnabled || !isDown || pointer.PointerId != pointerId) return;
        var way = Coordinates.ScreenToCellPos(pointer.Position, camera) - downCellPos;
        if (tappedCell is { } cell)
        {
            if (way.Length() <= StageOptions.SwipeDistance) return;
            DispatchTap(cell);
            Reset();
            return;
        }
        if (DirectionOf(way) is { } side) DispatchSwipe(downCell, side, pointer.Button == PointerButton.Right);
    }

    /// <summary>
    /// Returns the direction of a swipe; null when it is too short. Sideways wins unless the movement is clearly vertical, because a
    /// fast mouse exceeds the distance on both axes at once.
    /// </summary>
    static PointI? DirectionOf(Vector2 way)
    {
        var length = Vector2.Abs(way);
        if (length.X > StageOptions.SwipeDistance && length.Y < 2 * length.X) return way.X < 0 ? PointI.Left : PointI.Right;
        if (length.Y > StageOptions.SwipeDistance) return way.Y < 0 ? PointI.Top : PointI.Bottom;
        return null;
    }

    void Release(PointerEvent pointer)
    {
        if (!IsEnabled || !isDown || pointer.PointerId != pointerId) return;
        if (tappedCell is { } tapped)
        {
            if (Coordinates.ScreenToCell(pointer.Position, camera) == tapped) DispatchTap(tapped);
            Reset();
        }
        else if (selectedCell == downCell)
        {
            if (grid.GetTile(downCell) is BombTile)
            {
                DispatchDoubleTap(downCell);
                Reset();
            }
            else DispatchTap(downCell);
        }
        else if (selectedCell is { } selected && selected.TaxiDistance(downCell) == 1) DispatchSwipe(selected, downCell - selected, false);
        else
        {
            if (!isDragged) DispatchTap(downCell);
            selectedCell = isDown && grid.GetTile(downCell) != null ? downCell : null;
            isDown = false;
            longPress.Cancel();
        }
    }

    /// <summary>Selects a neighbour that is pressed for long, instead of swapping it.</summary>
    IEnumerator WaitForLongPress()
    {
        yield return WaitFor.Seconds(StageOptions.LongPressInterval);
        selectedCell = null;
        ShowFocus(downCell);
    }

    void ShowFocus(PointI cell)
    {
        Coordinates.SetCell(focus, cell);
        focus.SetActive(true);
    }

    [Handler(PANEL)] void Handler(InputAssistant.PointerDown msg) => Press(msg.Data);
    [Handler(PANEL)] void Handler(DragAssistant.Dragged msg) => Drag(msg.Data);

    [Handler(PANEL)]
    void Handler(InputAssistant.PointerUp msg)
    {
        if (msg.Data.IsCanceled) Reset();
        else Release(msg.Data);
    }

    [Handler]
    void Handler(Match.Setuped msg)
    {
        if (msg.Match.Cells.Contains(downCell)) Reset();
    }

    [Handler]
    void Handler(Bomb.Spawned msg)
    {
        if (msg.Bomb.Cell == downCell) Reset();
    }

    [Handler]
    void Handler(StateChanged msg)
    {
        if (!IsEnabled) Reset();
    }

    [Handler] void Handler(ItemButton.Activated msg) => Reset();
    [Handler] void Handler(ItemButton.Deactivaed msg) => Reset();
    [Handler] void Handler(ItemModule.Cancel msg) => Reset();
    [Handler] void Handler(Stage.ClearReserved msg) => IsEnabled = false;
    [Handler] void Handler(Stage.Finished msg) => IsEnabled = false;
}
