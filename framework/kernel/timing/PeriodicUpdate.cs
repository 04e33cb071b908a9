namespace Quorin;

/// <summary>Runs an action once a period, as long as somebody updates it.</summary>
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

    /// <summary>Carries the rest of a period over to the next.</summary>
    public void Update(float delta)
    {
        TimeElapsed += delta;
        if (TimeElapsed < Period) return;
        TimeElapsed -= Period;
        Action?.Invoke();
    }

    /// <summary>Reads the clock; a period begins anew with each run.</summary>
    public void Update()
    {
        var now = Clock.Time(ClockType);
        if (now - BaseTime < Period) return;
        BaseTime = now;
        Action?.Invoke();
    }
}
