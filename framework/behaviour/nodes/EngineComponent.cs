namespace Quorin;

/// <summary>
/// A scene component that takes part in the framework like a module: from its first wake-up to its destruction its members are injected and
/// its handlers registered. An override of an engine callback that is used here must call the base method.
/// </summary>
public abstract class EngineComponent : ScriptComponent
{
    readonly ComponentBinding binding;
    bool isInitHooked;
    bool isLeaving;

    protected EngineComponent() => binding = new ComponentBinding(this);

    public bool IsInitialized { get; private set; }

    /// <summary>Sends a message to where the node forwards its messages; by default that is everybody.</summary>
    public bool Dispatch(MessageBase msg, object? filter = null) => binding.Dispatch(null, msg, filter);
    public bool DispatchTo(object receiver, MessageBase msg, object? filter = null) => binding.Dispatch(receiver, msg, filter);

    /// <summary>Sends a message to the dispatcher on the component's own node. False when there is none or nobody handles it.</summary>
    public bool InnerDispatch(MessageBase msg, object? filter = null) => binding.InnerDispatch(msg, filter);

    /// <summary>Called when members are injected and handlers registered.</summary>
    protected virtual void OnInitialized() { }

    /// <summary>Called before the component leaves the framework; its members are still injected.</summary>
    protected virtual void OnCleanup() { }

    protected override void OnWake() => InitializeOrHook();

    protected override void OnEnable() => InitializeOrHook();

    protected override void OnDestroy()
    {
        Cleanup();
        Unhook();
    }

    void InitializeOrHook()
    {
        if (GameSystem.IsInitialized) Initialize();
        else Hook();
    }

    /// <summary>Joins the framework, unless a required module is not available.</summary>
    void Initialize()
    {
        Unhook();
        if (IsInitialized || !GameSystem.RequirementManager.AssureRequirement(this)) return;
        binding.Register();
        IsInitialized = true;
        OnInitialized();
    }

    void Cleanup()
    {
        if (!IsInitialized || isLeaving) return;
        isLeaving = true;
        Guard.Run(OnCleanup);
        if (GameSystem.IsInitialized)
        {
            binding.Unregister();
            GameSystem.RequirementManager.ReleaseRequirement(this);
        }
        IsInitialized = isLeaving = false;
    }

    /// <summary>Postpones joining until the framework starts.</summary>
    void Hook()
    {
        if (isInitHooked || IsInitialized) return;
        GameSystem.InitHook += Initialize;
        isInitHooked = true;
    }

    void Unhook()
    {
        if (!isInitHooked) return;
        GameSystem.InitHook -= Initialize;
        isInitHooked = false;
    }

    [Handler]
    void Handle(GameSystem.CleaningUp msg)
    {
        Cleanup();
        // The framework may start again while this component still exists.
        Hook();
    }
}
