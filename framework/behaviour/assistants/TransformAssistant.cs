/*
 * Sends messages when the node's place in the hierarchy or its rectangle changes. Parent and child
 * changes arrive as the assistant's own callbacks and are dispatched directly. Rectangle and
 * canvas changes take a detour: OnStart puts a RectListener on nodes with a RectTransform, and its
 * callbacks go through Tell back to the assistant. The message objects are static and shared, and
 * their classes add no data.
 */
namespace Quorin;

/// <summary>Reports when its node gets another parent or other children; for a rectangle, also changes of its size and canvas.</summary>
[OnePerNode]
public class TransformAssistant : EngineAssistantBase
{
    static readonly BeforeTransformParentChanged beforeParentChangedMsg = new();
    static readonly TransformParentChanged parentChangedMsg = new();
    static readonly TransformChildrenChanged childrenChangedMsg = new();
    static readonly CanvasGroupChanged canvasGroupChangedMsg = new();
    static readonly CanvasHierarchyChanged canvasHierarchyChangedMsg = new();
    static readonly RectTransformDimensionsChanged dimensionsChangedMsg = new();
    static readonly RectTransformRemoved rectRemovedMsg = new();

    public class BeforeTransformParentChanged : UIMessageBase;
    public class TransformParentChanged : UIMessageBase;
    public class TransformChildrenChanged : UIMessageBase;
    public class CanvasGroupChanged : UIMessageBase;
    public class CanvasHierarchyChanged : UIMessageBase;
    public class RectTransformDimensionsChanged : UIMessageBase;
    public class RectTransformRemoved : UIMessageBase;

    protected override void OnStart()
    {
        base.OnStart();
        // Reuses a listener that is already on the node and points it at this assistant. Rectangle
        // changes before this moment are not reported by this assistant.
        if (Transform is RectTransform) (GetComponent<RectListener>() ?? Node.AddComponent<RectListener>()).Listen(this);
    }

    protected override void OnBeforeParentChange() => Dispatch(beforeParentChangedMsg);
    protected override void OnChildrenChanged() => Dispatch(childrenChangedMsg);

    protected override void OnParentChanged()
    {
        base.OnParentChanged();
        Dispatch(parentChangedMsg);
    }

    /// <summary>Receives callbacks that only UI components get. The assistant can't be one: that would make any node a rectangle.</summary>
    sealed class RectListener : UIComponent
    {
        /// <summary>
        /// Null until Listen is called, so a callback raised while the component is being added is
        /// dropped by Tell.
        /// </summary>
        TransformAssistant? assistant;

        public void Listen(TransformAssistant owner) => assistant = owner;

        protected override void OnCanvasGroupChanged() => Tell(canvasGroupChangedMsg);
        protected override void OnCanvasHierarchyChanged() => Tell(canvasHierarchyChangedMsg);
        protected override void OnRectChanged() => Tell(dimensionsChangedMsg);
        protected override void OnRectRemoved() => Tell(rectRemovedMsg);

        /// <summary>
        /// The listener is a component of its own and doesn't follow the assistant's Enabled state,
        /// so that state is checked here.
        /// </summary>
        void Tell(UIMessageBase msg)
        {
            if (assistant is { Enabled: true }) assistant.Dispatch(msg);
        }
    }
}
