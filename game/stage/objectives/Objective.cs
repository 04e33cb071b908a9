namespace Varnok;

delegate Objective ObjectiveMaker();

public record struct ObjectiveResult(ObjectiveInfo Info, bool IsCompleted, int RemainCount);

/// <summary>Something to collect or to break. A stage is won when all its objectives are complete.</summary>
public abstract partial class Objective : ResettableEntity<ObjectiveInfo>
{
    readonly Changed changedMsg = new();
    readonly Completed completedMsg = new();

    [Injection] protected Grid Grid = null!;
    [Injection] protected StageData StageData = null!;

    public abstract class ObjectiveMessageBase : MessageBase
    {
        public Objective Objective = null!;
    }

    public class Changed : ObjectiveMessageBase;
    public class Completed : ObjectiveMessageBase;

    public ObjectiveInfo Info { get; private set; }

    /// <summary>Once true it stays so.</summary>
    public bool IsCompleted { get; private set; }
    public int ObjectiveCount { get; protected set; }
    public int CollectedCount { get; protected set; }

    /// <summary>Its pieces that the present scene held when it began.</summary>
    public int SceneTotalObjectiveCount { get; private set; }
    public int SceneIndex { get; private set; }

    /// <summary>As the panel shows it.</summary>
    public int RemainCount => Math.Max(0, ObjectiveCount - CollectedCount);
    public float Progress => ObjectiveCount > 0 ? Math.Clamp((float)CollectedCount / ObjectiveCount, 0, 1) : 1;
    public ObjectiveResult Result => new(Info, IsCompleted, RemainCount);
    public Sprite? Sprite { get; private set; }

    /// <summary>Its place on the panel; none when there is no panel.</summary>
    public ObjectiveItem? TargetItem { get; private set; }

    /// <summary>Nothing is left to do for it in the scenes that are played so far.</summary>
    public virtual bool IsCompletedOnScene => IsCompleted || GetSceneObjectiveCount(FindOptions.WithoutNextSceneArea) == 0;

    /// <summary>On the way to the next scene, ice creams come first.</summary>
    public virtual bool CanWaitForIcecream => false;

    protected bool IsLastScene => StageData.Scenes.Count == SceneIndex + 1;

    public static Objective Create(ObjectiveType type) =>
        Makers<ObjectiveType, ObjectiveMaker>.Find(type)?.Invoke() ?? throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such objective");

    /// <summary>The picture that stands for an objective.</summary>
    public static Sprite? GetSprite(ObjectiveInfo info) => Resources.Load<Sprite>(info.ObjectiveType switch
    {
        ObjectiveType.Color => $"Tile/Color_{(TileColor)info.ObjectiveColor}",
        ObjectiveType.Group => $"Tile/Color_{StageData.ColorOfGroup(info.ObjectiveColor)}",
        ObjectiveType.Bomb => $"Stage/BombObjective/{BombObjective.GetSpriteFileName(info)}",
        ObjectiveType.Dye => "Tile/cover_dye",
        _ => $"Tile/{info.ObjectiveType.ToString().ToLowerInvariant()}"
    });

    /// <summary>As far as it can be said now, with pieces that are on their way.</summary>
    public virtual float GetPieceProgress() => Progress;

    /// <summary>Pieces still missing, those on their way not counted.</summary>
    public virtual int GetPieceCount() => RemainCount;

    /// <summary>How much of what the present scene held is gone.</summary>
    public virtual float GetCurrentSceneProgress() =>
        SceneTotalObjectiveCount == 0 ? 1 : 1 - (float)GetSceneObjectiveCount(FindOptions.None) / SceneTotalObjectiveCount;

    /// <summary>Pieces on the board that count for it.</summary>
    public virtual int GetSceneObjectiveCount(FindOptions options) => 0;

    protected override bool OnSetup(ObjectiveInfo info)
    {
        Info = info;
        SetCounts();
        // Nobody waits for the end of what needs nothing.
        IsCompleted = RemainCount == 0;
        Sprite = GetSprite(info);
        TargetItem = ObjectiveItem.Spawn(this);
        return true;
    }

    protected override void OnCleanup()
    {
        IsCompleted = false;
        if (TargetItem) TemplatePool.Despawn(TargetItem);
        TargetItem = null;
        SceneTotalObjectiveCount = SceneIndex = 0;
        CleanupTargets();
    }

    /// <summary>The counts at the start. Kinds that read theirs off the board override it, and call <see cref="Recount"/> at each change.</summary>
    protected virtual void SetCounts()
    {
        ObjectiveCount = Info.ObjectiveValue;
        CollectedCount = 0;
    }

    protected void Recount()
    {
        if (IsCompleted) return;
        SetCounts();
        UpdateObjective();
    }

    /// <summary>One more; what comes after the last doesn't count.</summary>
    protected void Count()
    {
        if (IsCompleted) return;
        CollectedCount++;
        UpdateObjective();
    }

    /// <summary>Tells of new counts; of the end first, when they reach it.</summary>
    protected void UpdateObjective()
    {
        if (!IsCompleted && CollectedCount >= ObjectiveCount)
        {
            IsCompleted = true;
            completedMsg.Objective = this;
            completedMsg.Dispatch();
        }
        changedMsg.Objective = this;
        changedMsg.Dispatch();
    }

    [Handler] void Handler(Grid.ActiveAreaChanged msg) => SceneTotalObjectiveCount = GetSceneObjectiveCount(FindOptions.None);
    [Handler] void Handler(StageDirectorModule.SceneIndexChanged msg) => SceneIndex = msg.SceneIndex;
}
