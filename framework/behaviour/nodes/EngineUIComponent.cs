namespace Quorin;

/// <summary>
/// An <see cref="EngineComponent"/> with the callbacks of the interface. It does not wait for the framework to start: woken
/// before, it takes part from its next enabling on. Nor can it require modules.
/// </summary>
public abstract class EngineUIComponent : UIComponent
{
    readonly ComponentBinding binding;
    bool isInitialized;

    protected EngineUIComponent() => binding = new ComponentBinding(this);

    public bool Dispatch(MessageBase msg, object? filter = null) => binding.Dispatch(null, msg, filter);
    public bool DispatchTo(object receiver, MessageBase msg, object? filter = null) => binding.Dispatch(receiver, msg, filter);

    /// <summary>To the dispatcher on the component's own node.</summary>
    public bool InnerDispatch(MessageBase msg, object? filter = null) => binding.InnerDispatch(msg, filter);

    protected override void OnWake() => Initialize();

    protected override void OnEnable() => Initialize();

    protected override void OnDestroy()
    {
        if (isInitialized && GameSystem.IsInitialized) binding.Unregister();
        isInitialized = false;
    }

    void Initialize()
    {
        if (isInitialized || !GameSystem.IsInitialized) return;
        binding.Register();
        isInitialized = true;
    }
}
