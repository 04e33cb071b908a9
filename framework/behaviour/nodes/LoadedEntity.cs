namespace Quorin;

/// <summary>Runs the steps chosen by its fields when its node first wakes, and reports the node by <see cref="Loaded"/>.</summary>
public class LoadedEntity : ScriptComponent
{
    public bool DebugLog;
    public bool DisableChildren;
    public bool Activate;
    public List<SceneNode> ActivateTargets = [];

    /// <summary>Whether to move the node below the target.</summary>
    public bool Attach;

    /// <summary>Whether to move the node's children below the target. They end up in reverse order.</summary>
    public bool HandOverChildren;
    public string TargetParentPath = "";

    public bool LoadedEvent = true;

    /// <summary>The filter of the <see cref="Loaded"/> message; the node's name when left empty.</summary>
    public string EventName = "";

    /// <summary>Whether to destroy the node before its first update.</summary>
    public bool Suicide;

    public class Loaded : MessageBase
    {
        public SceneNode SceneNode = null!;
    }

    protected override void OnWake()
    {
        if (DebugLog) EngineConsole.Info("LoadedEntity.Awake(): " + Transform.GetFullName());
        if (DisableChildren) Transform.SetChildrenActive(active: false);
        if (Activate)
            foreach (var node in ActivateTargets)
                node.OrNull()?.SetActive(true);
        if (Attach) FindTarget(nameof(Attach))?.AttachChild(Transform);
        if (HandOverChildren) HandOver();
        if (LoadedEvent) new Loaded { SceneNode = Node }.Dispatch(EventName.Length > 0 ? EventName : Name);
    }

    protected override void OnStart()
    {
        if (Suicide) Destroy(Node);
    }

    void HandOver()
    {
        if (Attach) EngineConsole.Error("LoadedEntity.Process_HandOverChildren(): Attach & HandOver shouldn't be true simultaneously");
        else if (FindTarget(nameof(HandOverChildren)) is { } target)
            for (var i = Transform.ChildCount - 1; i >= 0; i--)
                target.AttachChild(Transform.GetChild(i));
    }

    Transform? FindTarget(string step)
    {
        var target = TargetParentPath.Length > 0 ? TransformEx.Find(TargetParentPath) : null;
        if (target == null) EngineConsole.Error($"LoadedEntity.Process_{step}(): Can't find the target: {TargetParentPath}");
        return target;
    }
}
