namespace Quorin;

/// <summary>Runs an action once in each period, as long as somebody calls <c>Update</c>.</summary>
public class PeriodicUpdate
{
    public Action? Action;
    public float Period;
    public float TimeElapsed;
    public ClockType ClockType = ClockType.EngineFrameTime;
    public float BaseTime;

    public PeriodicUpdate() { }

    public PeriodicUpdate(Action action, float period, ClockType clockType = ClockType.Default) => Reset(action, period, clockType);

    public void Reset(Action action, float period, ClockType clockType = ClockType.Default)
    {
        (Action, Period, ClockType) = (action, period, clockType);
        TimeElapsed = 0;
        BaseTime = Clock.Time(clockType);
    }

    /// <summary>Adds the given seconds and runs the action if the period is over. What exceeds it counts for the next period.</summary>
    public void Update(float delta)
    {
        TimeElapsed += delta;
        if (TimeElapsed < Period) return;
        TimeElapsed -= Period;
        Action?.Invoke();
    }

    /// <summary>Runs the action if the period is over by the clock. The next period starts now, even if this one took longer.</summary>
    public void Update()
    {
        var now = Clock.Time(ClockType);
        if (now - BaseTime < Period) return;
        BaseTime = now;
        Action?.Invoke();
    }
}
