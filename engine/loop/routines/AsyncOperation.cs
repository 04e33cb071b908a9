namespace Engine;

/// <summary>Work that ends some frames later.</summary>
public class AsyncOperation : EngineWait
{
    public bool IsDone { get; internal set; }

    /// <summary>0 to 1.</summary>
    public float Progress { get; internal set; }

    /// <summary>Off, a scene that is loaded waits at a progress of 0.9.</summary>
    public bool AllowActivation { get; set; } = true;
    public event Action<AsyncOperation>? Completed;

    internal override bool IsOver => IsDone;

    internal void Complete()
    {
        (IsDone, Progress) = (true, 1);
        Guard.Call(this, static operation => operation.Completed?.Invoke(operation));
    }
}
