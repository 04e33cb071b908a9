namespace Engine;

/// <summary>Turns input into events of the interface. Runs after the framework's first component and before all others.</summary>
[RunOrder(-900)]
public sealed class EventSystem : ScriptComponent
{
    static readonly UIEvent plain = new();
    static readonly AxisEvent axis = new();

    readonly List<PointerState> pointers = [];
    SceneNode? selected;

    /// <summary>The event system that is switched on; null when there is none.</summary>
    public static EventSystem? Current { get; private set; }

    /// <summary>How many pixels a pressed pointer may move before it begins to drag.</summary>
    public static float DragThreshold { get; set; } = 10;

    /// <summary>Whether the right and the middle mouse button cause pointer events, too.</summary>
    public static bool AllButtons { get; set; }

    /// <summary>The node that gets the keys; null when none does.</summary>
    public SceneNode? Selected => selected.OrNull();

    public void Select(SceneNode? node)
    {
        if (ReferenceEquals(selected, node)) return;
        var before = selected;
        selected = node;
        Handlers.Call<IDeselect, UIEvent>(before, plain, static (listener, e) => listener.OnDeselect(e));
        // The node that lost the selection may have selected another one.
        if (ReferenceEquals(selected, node)) Handlers.Call<ISelect, UIEvent>(node, plain, static (listener, e) => listener.OnSelect(e));
    }

    /// <summary>Finds all graphics that take pointers at a place on the screen, topmost first.</summary>
    public static void HitTest(Vector2 screenPoint, List<Graphic> found) => Engine.HitTest.All(screenPoint, found);

    internal void SelectPressed(SceneNode? hit)
    {
        for (var node = hit; node is not null; node = node.ParentNode)
        {
            if (node.GetComponent<Selectable>() is not { } widget) continue;
            var before = selected;
            Select(widget.IsInteractable() ? node : null);
            if (!ReferenceEquals(before, node) && ReferenceEquals(selected, node)) widget.SelectedByPress();
            return;
        }
        Select(null);
    }

    protected internal override void OnEnable() => Current = this;

    protected internal override void OnDisable()
    {
        foreach (var pointer in pointers) pointer.Cancel();
        if (ReferenceEquals(Current, this)) Current = null;
    }

    protected internal override void OnUpdate()
    {
        TakePointers();
        TakeKeys();
    }

    void TakePointers()
    {
        foreach (var track in Input.Tracks)
        {
            if (track.Button != PointerButton.Left && !AllButtons) continue;
            var pointer = PointerOf(track.Id, track.Button);
            switch (track.Phase)
            {
                case TouchPhase.Began: pointer.Press(track.Position, track.TapCount); break;
                case TouchPhase.Ended: if (pointer.IsDown) pointer.Release(track.Position, track.Id != 0); break;
                case TouchPhase.Canceled: pointer.Cancel(); break;
                default: if (pointer.IsDown) pointer.Move(track.Position); break;
            }
        }
        if (!Input.HasMouse) return;
        var mouse = PointerOf(0, PointerButton.Left);
        if (!mouse.IsDown) mouse.Hover(Input.MousePosition);
        if (Input.Wheel != 0) mouse.Scroll(Input.Wheel);
    }

    void TakeKeys()
    {
        if (selected is null) return;
        if (!selected || !selected.ActiveInHierarchy)
        {
            selected = null;
            return;
        }
        Handlers.Call<IUpdateSelected, UIEvent>(selected, plain, static (listener, e) => listener.OnUpdateSelected(e));
        if (Input.GetKeyDown(KeyCode.Return) || Input.GetKeyDown(KeyCode.KeypadEnter))
            Handlers.Call<ISubmit, UIEvent>(selected, plain, static (listener, e) => listener.OnSubmit(e));
        if (Input.GetKeyDown(KeyCode.Escape))
            Handlers.Call<ICancel, UIEvent>(selected, plain, static (listener, e) => listener.OnCancel(e));
        Move(KeyCode.Left, MoveDirection4.Left);
        Move(KeyCode.Up, MoveDirection4.Up);
        Move(KeyCode.Right, MoveDirection4.Right);
        Move(KeyCode.Down, MoveDirection4.Down);
    }

    void Move(KeyCode key, MoveDirection4 direction)
    {
        if (!Input.GetKeyDown(key)) return;
        axis.Direction = direction;
        Handlers.Call<IMove, AxisEvent>(selected, axis, static (listener, e) => listener.OnMove(e));
    }

    PointerState PointerOf(int id, PointerButton button)
    {
        foreach (var pointer in pointers)
            if (pointer.Id == id && pointer.Button == button)
                return pointer;
        pointers.Add(new(id, button));
        return pointers[^1];
    }
}
