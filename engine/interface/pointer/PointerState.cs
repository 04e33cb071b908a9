namespace Engine;

/// <summary>Follows one finger or mouse button over the interface, and sends the events that it causes.</summary>
internal sealed class PointerState(int id, PointerButton button)
{
    readonly PointerEvent e = new() { PointerId = id, Button = button };
    readonly List<SceneNode> entered = [], chain = [];

    // The nodes that would get the release, the click and the drag of the current press.
    SceneNode? pressed, clickable, draggable;
    (int Places, int Tree) hovered;

    public int Id => id;
    public PointerButton Button => button;
    public bool IsDown { get; private set; }

    /// <summary>Moves the mouse without a button. Looks for what it is over only when it or something in the scene has moved.</summary>
    public void Hover(Vector2 position)
    {
        var state = (SceneNode.PlaceChanges, SceneNode.TreeChanges);
        if (position == e.Position && state == hovered) return;
        hovered = state;
        Look(position);
        EnterAndExit(e.Hit);
    }

    public void Press(Vector2 position, int taps)
    {
        Look(position);
        EnterAndExit(e.Hit);
        IsDown = true;
        (e.PressPosition, e.Dragging, e.Delta) = (position, false, default);
        e.IsCanceled = false;
        clickable = Handlers.Nearest<IPointerClick>(e.Hit);
        draggable = Handlers.Nearest<IDrag>(e.Hit);
        pressed = Handlers.Nearest<IPointerDown>(e.Hit);
        e.Pressed = pressed ?? clickable;
        e.ClickCount = taps;
        EventSystem.Current.OrNull()?.SelectPressed(e.Hit);
        Handlers.Call<IPointerDown, PointerEvent>(pressed, e, static (listener, e) => listener.OnPointerDown(e));
        if (e.PassesOn)
        {
            e.PassesOn = false;
            Press(position, taps);
            return;
        }
        Handlers.Call<IPotentialDrag, PointerEvent>(draggable, e, static (listener, e) => listener.OnPotentialDrag(e));
    }

    public void Move(Vector2 position)
    {
        var moved = position != e.Position;
        Look(position);
        EnterAndExit(e.Hit);
        if (!moved || draggable is null) return;
        if (!e.Dragging)
        {
            if (Vector2.Distance(position, e.PressPosition) <= EventSystem.DragThreshold) return;
            // When a list starts to scroll, the button that was pressed in it is let go and gives no click.
            if (!ReferenceEquals(draggable, e.Pressed)) EndPress();
            e.Dragging = true;
            Handlers.Call<IBeginDrag, PointerEvent>(draggable, e, static (listener, e) => listener.OnBeginDrag(e));
        }
        Handlers.Call<IDrag, PointerEvent>(draggable, e, static (listener, e) => listener.OnDrag(e));
    }

    /// <summary>Ends a press, and clicks where that is due. A finger then leaves the screen; the mouse stays over its node.</summary>
    public void Release(Vector2 position, bool leaves)
    {
        Move(position);
        var taken = clickable;
        EndPress();
        if (taken is not null && ReferenceEquals(Handlers.Nearest<IPointerClick>(e.Hit), taken))
            Handlers.Call<IPointerClick, PointerEvent>(taken, e, static (listener, e) => listener.OnPointerClick(e));
        EndDrag(true);
        IsDown = false;
        e.Pressed = null;
        if (leaves) EnterAndExit(null);
    }

    /// <summary>Ends a press without a click or drop, when the event system is switched off or the player has left the window.</summary>
    public void Cancel()
    {
        clickable = null;
        e.IsCanceled = true;
        EndPress();
        EndDrag(false);
        IsDown = false;
        e.Pressed = null;
        EnterAndExit(null);
    }

    public void Scroll(float notches)
    {
        e.Scroll = new(0, notches);
        var taken = Handlers.Nearest<IPointerScroll>(e.Hit);
        Handlers.Call<IPointerScroll, PointerEvent>(taken, e, static (listener, e) => listener.OnPointerScroll(e));
        // Buttons get the wheel, too, but the list that they are in has to scroll nevertheless.
        for (var node = e.Hit; node is not null; node = node.ParentNode)
        {
            if (node.GetComponent<ScrollRect>() is not { IsActiveAndEnabled: true } view) continue;
            if (!ReferenceEquals(node, taken)) Guard.Call(view, e, static (view, e) => view.OnPointerScroll(e));
            break;
        }
        e.Scroll = default;
    }

    void Look(Vector2 position)
    {
        (e.Delta, e.Position) = (position - e.Position, position);
        e.Hit = HitTest.Topmost(position).OrNull()?.Node;
    }

    void EndPress()
    {
        var node = pressed ?? clickable;
        (pressed, clickable) = (null, null);
        Handlers.Call<IPointerUp, PointerEvent>(node, e, static (listener, e) => listener.OnPointerUp(e));
    }

    void EndDrag(bool drops)
    {
        if (e.Dragging)
        {
            Handlers.Call<IEndDrag, PointerEvent>(draggable, e, static (listener, e) => listener.OnEndDrag(e));
            if (drops) Handlers.Call<IDrop, PointerEvent>(Handlers.Nearest<IDrop>(e.Hit), e, static (listener, e) => listener.OnDrop(e));
        }
        (e.Dragging, draggable) = (false, null);
    }

    void EnterAndExit(SceneNode? hit)
    {
        if (entered.Count == 0 && hit is null || entered.Count > 0 && ReferenceEquals(entered[0], hit)) return;
        chain.Clear();
        for (var node = hit; node is not null; node = node.ParentNode) chain.Add(node);
        // Exits go from the innermost node outwards, entries from the outermost inwards.
        for (var i = 0; i < entered.Count; i++)
            if (!chain.Contains(entered[i]))
                Handlers.Call<IPointerExit, PointerEvent>(entered[i], e, static (listener, e) => listener.OnPointerExit(e));
        for (var i = chain.Count - 1; i >= 0; i--)
            if (!entered.Contains(chain[i]))
                Handlers.Call<IPointerEnter, PointerEvent>(chain[i], e, static (listener, e) => listener.OnPointerEnter(e));
        entered.Clear();
        entered.AddRange(chain);
    }
}
