namespace Engine;

/// <summary>A piece of work that ends some frames later; routines can wait for it.</summary>
public class AsyncOperation : EngineWait
{
    public bool IsDone { get; internal set; }

    /// <summary>How much of the work is done, from 0 to 1.</summary>
    public float Progress { get; internal set; }

    /// <summary>Whether a loaded scene may enter by itself; when off, it waits at a progress of 0.9.</summary>
    public bool AllowActivation { get; set; } = true;
    public event Action<AsyncOperation>? Completed;

    internal override bool IsOver => IsDone;

    internal void Complete()
    {
        (IsDone, Progress) = (true, 1);
        Guard.Call(this, static operation => operation.Completed?.Invoke(operation));
    }
}
