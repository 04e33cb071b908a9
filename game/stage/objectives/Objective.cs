namespace Varnok;

/// <summary>Something to collect or to break. A stage is won when all its objectives are complete.</summary>
public abstract class Objective : ResettableEntity<ObjectiveInfo>
{
    readonly Changed changedMsg = new();
    readonly Completed completedMsg = new();

    [Injection] protected Grid Grid = null!;

    public abstract class ObjectiveMessageBase : MessageBase
    {
        public Objective Objective = null!;
    }

    public class Changed : ObjectiveMessageBase;
    public class Completed : ObjectiveMessageBase;

    public ObjectiveInfo Info { get; private set; }
    public bool IsCompleted { get; protected set; }

    /// <summary>As the panel shows it.</summary>
    public int RemainCount { get; protected set; }
    public float Progress { get; protected set => field = Math.Clamp(value, 0, 1); }

    /// <summary>Cells worth aiming at, the most wanted list first; valid until the next call.</summary>
    public abstract List<List<PointI>> GetObjectiveTargets();

    /// <summary>Pieces still missing, those in flight not counted.</summary>
    public virtual int GetPieceCount() => Math.Max(0, RemainCount);

    protected abstract void UpdateObjective();

    protected override bool OnSetup(ObjectiveInfo info)
    {
        Info = info;
        UpdateObjective();
        return true;
    }

    protected override void OnCleanup() => IsCompleted = false;

    protected void DispatchChanged()
    {
        changedMsg.Objective = this;
        changedMsg.Dispatch();
    }

    protected void DispatchCompleted()
    {
        completedMsg.Objective = this;
        completedMsg.Dispatch();
    }
}
