namespace Quorin;

/// <summary>Sends messages about drags on its node, and about what is dropped on it.</summary>
[OnePerNode]
public class DragAssistant : EngineAssistantBase, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IDrop
{
    static readonly InitializePotentialDragged initializePotentialDraggedMsg = new();
    static readonly BeginDragged beginDraggedMsg = new();
    static readonly Dragged draggedMsg = new();
    static readonly EndDragged endDraggedMsg = new();
    static readonly Dropped droppedMsg = new();

    public class InitializePotentialDragged : PointerMessageBase;
    public class BeginDragged : PointerMessageBase;
    public class Dragged : PointerMessageBase;
    public class EndDragged : PointerMessageBase;
    public class Dropped : PointerMessageBase;

    public void OnPotentialDrag(PointerEvent e) => Dispatch(initializePotentialDraggedMsg, e);
    public void OnBeginDrag(PointerEvent e) => Dispatch(beginDraggedMsg, e);
    public void OnDrag(PointerEvent e) => Dispatch(draggedMsg, e);
    public void OnEndDrag(PointerEvent e) => Dispatch(endDraggedMsg, e);
    public void OnDrop(PointerEvent e) => Dispatch(droppedMsg, e);
}
