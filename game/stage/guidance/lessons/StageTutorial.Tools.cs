namespace Varnok;

// The part of a lesson about tools. It also tells whether a tool can be activated or put away now.
public partial class StageTutorial
{
    public abstract class UsableQuery : QueryBase
    {
        public bool IsUsable;
    }

    public abstract class CancelableQuery : QueryBase
    {
        public bool IsCancelable;
    }

    public class EraserUsableQuery : UsableQuery;
    public class ScissorsUsableQuery : UsableQuery;
    public class HammerUsableQuery : UsableQuery;
    public class EraserCancelableQuery : CancelableQuery;
    public class ScissorsCancelableQuery : CancelableQuery;
    public class HammerCancelableQuery : CancelableQuery;

    /// <summary>Answers whether a tool can be activated. During a lesson, only the tool of the current step can.</summary>
    bool Answer(UsableQuery query, ItemType tool)
    {
        query.IsUsable = !IsTutorialRunning || ShownStep?.Tool == tool;
        return true;
    }

    bool Answer(CancelableQuery query, TutorialClearCondition use)
    {
        query.IsCancelable = CurrentStep?.Condition != use;
        return true;
    }

    [Handler] bool Handler(EraserUsableQuery query) => Answer(query, ItemType.Eraser);
    [Handler] bool Handler(ScissorsUsableQuery query) => Answer(query, ItemType.Scissors);
    [Handler] bool Handler(HammerUsableQuery query) => Answer(query, ItemType.Hammer);
    [Handler] bool Handler(EraserCancelableQuery query) => Answer(query, TutorialClearCondition.UseEraser);
    [Handler] bool Handler(ScissorsCancelableQuery query) => Answer(query, TutorialClearCondition.UseScissors);
    [Handler] bool Handler(HammerCancelableQuery query) => Answer(query, TutorialClearCondition.UseHammer);

    [Handler]
    void Handler(ItemButton.Activated msg)
    {
        if (ShownStep is { UsesTool: false } step && step.Tool == msg.ItemButton.ItemType) EndTutorial();
    }

    [Handler]
    void Handler(ItemModule.UseFinished msg)
    {
        if (ShownStep is { UsesTool: true }) EndTutorial();
    }
}
