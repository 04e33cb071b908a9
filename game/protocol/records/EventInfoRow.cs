namespace Varnok.Protocol;

/// <summary>A live event and the time in which it runs.</summary>
public class EventInfoRow
{
    public string? Id;
    public string? Type;
    public DateTime Begin, End;
    public bool Active;

    /// <summary>Whether the times are meant on the device's own clock, wherever the player lives, instead of universal time.</summary>
    public bool IsClockTime;

    public DateTime UtcBegin => ToUtc(Begin);
    public DateTime UtcEnd => ToUtc(End);
    public DateTime ClockBegin => ToClock(Begin);
    public DateTime ClockEnd => ToClock(End);

    public TimeSpan GetRemainTimeFromClock(DateTime baseTime) => ClockEnd - Checked(baseTime);
    public bool IsBetweenPeriodFromClock(DateTime baseTime) => ClockBegin <= Checked(baseTime) && baseTime < ClockEnd;
    public bool IsUntilPeriodFromClock(DateTime baseTime) => Checked(baseTime) < ClockEnd;

    DateTime ToUtc(DateTime time) => IsClockTime ? DateTime.SpecifyKind(time, DateTimeKind.Local).ToUniversalTime() : time;

    DateTime ToClock(DateTime time) => (IsClockTime ? time : time.ToLocalTime()).ToClockTime();

    static DateTime Checked(DateTime time) => time.IsClockTime() ? time : throw new ArgumentException("Wrong DateTime.Kind");
}
