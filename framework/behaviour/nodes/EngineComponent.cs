namespace Quorin;

/// <summary>
/// A scene component that takes part in the framework: injected like a module, with its handlers registered from its first
/// waking to its destruction. Whoever overrides an engine callback used here calls the base's too.
/// </summary>
public abstract class EngineComponent : ScriptComponent
{
    readonly ComponentBinding binding;
    bool isInitHooked;
    bool isLeaving;

    protected EngineComponent() => binding = new ComponentBinding(this);

    public bool IsInitialized { get; private set; }

    /// <summary>To where the node forwards its messages, or to all.</summary>
    public bool Dispatch(MessageBase msg, object? filter = null) => binding.Dispatch(null, msg, filter);
    public bool DispatchTo(object receiver, MessageBase msg, object? filter = null) => binding.Dispatch(receiver, msg, filter);

    /// <summary>To the dispatcher on the component's own node.</summary>
    public bool InnerDispatch(MessageBase msg, object? filter = null) => binding.InnerDispatch(msg, filter);

    /// <summary>Injected and registered.</summary>
    protected virtual void OnInitialized() { }

    /// <summary>Still injected and registered.</summary>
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

    /// <summary>A component whose required modules can't be had stays out.</summary>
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

    /// <summary>Waits for the framework to start.</summary>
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
        // The framework may start again while the scene stands.
        Hook();
    }
}
