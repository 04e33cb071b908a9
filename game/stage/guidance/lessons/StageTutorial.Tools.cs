namespace Varnok;

/// <summary>What the buttons of the tools ask before they arm or disarm. Outside a lesson the answer is yes.</summary>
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

    bool Answer(UsableQuery query)
    {
        query.IsUsable = !IsTutorialRunning;
        return true;
    }

    bool Answer(CancelableQuery query)
    {
        query.IsCancelable = !IsTutorialRunning;
        return true;
    }

    [Handler] bool Handler(EraserUsableQuery query) => Answer(query);
    [Handler] bool Handler(ScissorsUsableQuery query) => Answer(query);
    [Handler] bool Handler(HammerUsableQuery query) => Answer(query);
    [Handler] bool Handler(EraserCancelableQuery query) => Answer(query);
    [Handler] bool Handler(ScissorsCancelableQuery query) => Answer(query);
    [Handler] bool Handler(HammerCancelableQuery query) => Answer(query);
}
