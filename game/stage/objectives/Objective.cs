namespace Varnok;

delegate Objective ObjectiveMaker();

public record struct ObjectiveResult(ObjectiveInfo Info, bool IsCompleted, int RemainCount);

/// <summary>A goal of a stage, such as pieces to collect or destroy. The stage is won when all its goals are reached.</summary>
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

    /// <summary>Whether the goal has been reached; it stays so, whatever happens later.</summary>
    public bool IsCompleted { get; private set; }

    /// <summary>Whether the goal is reached, or will be once all flying pieces have arrived.</summary>
    public virtual bool IsCompleteReserved => IsCompleted;
    public int ObjectiveCount { get; protected set; }
    public int CollectedCount { get; protected set; }

    /// <summary>The number of the goal's pieces that were on the board when the current scene began.</summary>
    public int SceneTotalObjectiveCount { get; private set; }
    public int SceneIndex { get; private set; }

    /// <summary>The number that is still missing, as the panel shows it.</summary>
    public int RemainCount => Math.Max(0, ObjectiveCount - CollectedCount);
    public float Progress => ObjectiveCount > 0 ? Math.Clamp((float)CollectedCount / ObjectiveCount, 0, 1) : 1;
    public ObjectiveResult Result => new(Info, IsCompleted, RemainCount);
    public Sprite? Sprite { get; private set; }

    /// <summary>The goal's place on the panel; null when there is no panel.</summary>
    public ObjectiveItem? TargetItem { get; private set; }

    /// <summary>Whether nothing is left to do for the goal in the scenes up to the current one.</summary>
    public virtual bool IsCompletedOnScene => IsCompleted || GetSceneObjectiveCount(FindOptions.WithoutNextSceneArea) == 0;

    /// <summary>Whether ice creams should be led out before this goal lets the next scene begin.</summary>
    public virtual bool CanWaitForIcecream => false;

    protected bool IsLastScene => StageData.Scenes.Count == SceneIndex + 1;

    public static Objective Create(ObjectiveType type) =>
        Makers<ObjectiveType, ObjectiveMaker>.Find(type)?.Invoke() ?? throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such objective");

    /// <summary>Loads the picture that stands for a goal.</summary>
    public static Sprite? GetSprite(ObjectiveInfo info) => Resources.Load<Sprite>(info.ObjectiveType switch
    {
        ObjectiveType.Color => $"Tile/Color_{(TileColor)info.ObjectiveColor}",
        ObjectiveType.Group => $"Tile/Color_{StageData.ColorOfGroup(info.ObjectiveColor)}",
        ObjectiveType.Bomb => $"Stage/BombObjective/{BombObjective.GetSpriteFileName(info)}",
        ObjectiveType.Dye => "Tile/cover_dye",
        _ => $"Tile/{info.ObjectiveType.ToString().ToLowerInvariant()}"
    });

    /// <summary>Returns the progress from 0 to 1, including pieces that are still flying to the panel.</summary>
    public virtual float GetPieceProgress() => Progress;

    /// <summary>Returns the number of missing pieces, without those that are still flying to the panel.</summary>
    public virtual int GetPieceCount() => RemainCount;

    /// <summary>Returns the progress in the current scene, from 0 to 1.</summary>
    public virtual float GetCurrentSceneProgress() =>
        SceneTotalObjectiveCount == 0 ? 1 : 1 - (float)GetSceneObjectiveCount(FindOptions.None) / SceneTotalObjectiveCount;

    /// <summary>Returns how many pieces on the board count for this goal.</summary>
    public virtual int GetSceneObjectiveCount(FindOptions options) => 0;

    protected override bool OnSetup(ObjectiveInfo info)
    {
        Info = info;
        SetCounts();
        // A goal that needs nothing is reached from the start, without a message.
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

    /// <summary>Sets the numbers at the start. Goals that count the board override it, and call <see cref="Recount"/> later.</summary>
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

    /// <summary>Counts one more piece; does nothing when the goal has been reached.</summary>
    protected void Count()
    {
        if (IsCompleted) return;
        CollectedCount++;
        UpdateObjective();
    }

    /// <summary>Sends a message about new numbers, and before it one that the goal is reached, if it is.</summary>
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
