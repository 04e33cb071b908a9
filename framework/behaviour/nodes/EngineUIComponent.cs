namespace Quorin;

/// <summary>
/// Like <see cref="EngineComponent"/>, but with the callbacks of user interface components. It cannot require modules, and it does not wait
/// for the framework to start: if it wakes before that, it joins only when it is enabled again.
/// </summary>
public abstract class EngineUIComponent : UIComponent
{
    readonly ComponentBinding binding;
    bool isInitialized;

    protected EngineUIComponent() => binding = new ComponentBinding(this);

    public bool Dispatch(MessageBase msg, object? filter = null) => binding.Dispatch(null, msg, filter);
    public bool DispatchTo(object receiver, MessageBase msg, object? filter = null) => binding.Dispatch(receiver, msg, filter);

    /// <summary>Sends a message to the dispatcher on the component's own node. False when there is none or nobody handles it.</summary>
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
