namespace Quorin;

/// <summary>Sets a wait handle at regular intervals, to wake threads that block on it.</summary>
public sealed class EventPulser(EventWaitHandle targetEvent, float milliseconds)
{
    readonly System.Timers.Timer timer = new(milliseconds);

    public EventWaitHandle TargetEvent { get; set; } = targetEvent;

    public void Start()
    {
        timer.Elapsed -= Pulse;
        timer.Elapsed += Pulse;
        timer.Start();
    }

    public void Stop() => timer.Stop();

    public void Cleanup() => timer.Dispose();

    void Pulse(object? sender, System.Timers.ElapsedEventArgs e) => TargetEvent.Set();
}
