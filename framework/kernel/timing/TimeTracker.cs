namespace Quorin;

/// <summary>Measures the time since a moment, compared with an interval. It must be polled, as it never calls anybody.</summary>
public struct TimeTracker
{
    public Clock Clock;
    public double BaseTime;
    public float Interval;

    /// <summary>Seconds after the base time until the measurement begins.</summary>
    public float StartDelay;

    public static TimeTracker Create(ClockType clockType = ClockType.Default) => Create(0, 1, clockType);
    public static TimeTracker Create(float interval, ClockType clockType = ClockType.Default) => Create(0, interval, clockType);

    public static TimeTracker Create(float startDelay, float interval, ClockType clockType = ClockType.Default)
    {
        var tracker = new TimeTracker { Clock = new Clock(clockType) };
        tracker.Reset(startDelay, interval);
        return tracker;
    }

    public readonly float CurrentTime => Clock.GetTime();
    public readonly float ElapsedTime => (float)Math.Max(Clock.GetPreciseTime() - BaseTime - StartDelay, 0);
    public readonly float IntervalRate => ElapsedTime / Interval;

    /// <summary>The part of the interval that has passed. Exactly 1 as soon as it is over, so that animations end on their goal.</summary>
    public readonly float IntervalRate01 => IsIntervalOver ? 1 : Math.Min(IntervalRate, 1);

    public readonly float InverseIntervalRate01 => 1 - IntervalRate01;
    public readonly bool IsIntervalOver => ElapsedTime >= Interval - TimeEx.ROUNDING;
    public readonly bool IsStarted => ElapsedTime > 0;

    /// <summary>True once for each interval that has passed: each true starts the next one. After a long pause, it catches up.</summary>
    public bool IsPeriodOver
    {
        get
        {
            if (!IsIntervalOver) return false;
            BaseTime += Interval;
            return true;
        }
    }

    public void Reset() => BaseTime = Clock.GetPreciseTime();

    public void Reset(float interval)
    {
        Reset();
        Interval = interval;
    }

    public void Reset(float startDelay, float interval)
    {
        Reset(interval);
        StartDelay = startDelay;
    }
}
