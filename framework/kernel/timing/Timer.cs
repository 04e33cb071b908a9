namespace Quorin;

/// <summary>A stopwatch for real time, in seconds.</summary>
public class Timer
{
    public static readonly Timer Instance = new();

    public Timer() => Reset();

    public float BaseTime { get; private set; }
    public float Elapsed => Time.SinceStartup - BaseTime;

    public void Reset() => BaseTime = Time.SinceStartup;

    public static void BeginMeasure() => Instance.Reset();
    public static float EndMeasure() => Instance.Elapsed;

    /// <summary>The local time as "09:05:07:0042", the last part in milliseconds.</summary>
    public static string NowString() => Time.LocalNow.ToString("HH':'mm':'ss':0'fff");
}
