using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>All clocks of the program. Game time stands still within a frame and follows <see cref="Scale"/>.</summary>
public static partial class Time
{
    /// <summary>The most seconds that game time moves on in a frame; after a hitch, things would jump past their goals.</summary>
    const double LongestFrame = 0.1;

    static readonly string? machineZone = Environment.GetEnvironmentVariable("TZ");

    // Doubles, since floats would make a long session jerk.
    static double game, unscaled, fixedGame;
    static double gameDelta, unscaledDelta, fixedDelta = 0.02;
    static double handClock;
    static bool byHand;
    static long startStamp = Stopwatch.GetTimestamp();
    static DateTime wallStart = RealUtcNow;
    static double uptimeStart = RealUptime;
    static TimeSpan wallShift;
    static double uptimeShift;

    public static float Now => (float)game;
    public static float Delta => (float)gameDelta;
    public static float UnscaledNow => (float)unscaled;
    public static float UnscaledDelta => (float)unscaledDelta;
    public static float FixedNow => (float)fixedGame;
    public static float FixedDelta { get => (float)fixedDelta; set => fixedDelta = Math.Max(0.0001, value); }

    /// <summary>Real seconds since the start. They pass within a frame, too, and may be read on any thread.</summary>
    public static float SinceStartup => (float)Clock;

    /// <summary>The date and time. Setting it is like changing the machine's date; <see cref="Skip"/> lets time pass instead.</summary>
    public static DateTime UtcNow
    {
        get => (byHand ? wallStart.AddSeconds(Volatile.Read(ref handClock)) : RealUtcNow) + wallShift;
        set => wallShift += DateTime.SpecifyKind(value, DateTimeKind.Utc) - UtcNow;
    }

    public static DateTime LocalNow => UtcNow.ToLocalTime();

    /// <summary>Seconds since the machine was started, its sleep included; no change of the date affects them.</summary>
    public static double Uptime => (byHand ? uptimeStart + Volatile.Read(ref handClock) : RealUptime) + uptimeShift;

    /// <summary>How fast game time passes, where 1 is normal. At 0 game time stands still, but nothing else does.</summary>
    public static float Scale { get; set; } = 1;

    public static int FrameCount { get; private set; }

    /// <summary><see cref="Now"/> as a double, for long sessions: after two days, a float only moves on by whole frames.</summary>
    public static double GameClock => game;

    /// <summary><see cref="SinceStartup"/> as a double, for long sessions.</summary>
    public static double Clock => byHand ? Volatile.Read(ref handClock) : Stopwatch.GetElapsedTime(startStamp).TotalSeconds;

    /// <summary>Keeps a headless clock at real time until the result is disposed, for waits on the outside world.</summary>
    public static IDisposable RealPace() => new Pace();

    /// <summary>Lets time pass as if the machine had slept: date and uptime move on together, game time stands still.</summary>
    public static void Skip(TimeSpan span)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(span, TimeSpan.Zero);
        wallShift += span;
        uptimeShift += span.TotalSeconds;
    }

    /// <summary>Sets the date, and the uptime to match it, so that a run that continues another finds both clocks in step.</summary>
    internal static void StartAt(DateTime utc)
    {
        UtcNow = utc;
        uptimeStart = (utc - DateTime.UnixEpoch).TotalSeconds;
        uptimeShift = byHand ? 0 : uptimeStart - RealUptime;
    }

    /// <summary>Sets the time zone of the whole process; null goes back to the machine's.</summary>
    internal static void UseZone(string? zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone ?? machineZone);
        TimeZoneInfo.ClearCachedData();
    }

    internal static void Begin(bool steppedByHand)
    {
        (game, unscaled, fixedGame, gameDelta, unscaledDelta, fixedDelta, handClock) = (0, 0, 0, 0, 0, 0.02, 0);
        (wallShift, wallStart, uptimeStart, startStamp) = (default, RealUtcNow, RealUptime, Stopwatch.GetTimestamp());
        (Scale, FrameCount, byHand) = (1, 0, steppedByHand);
        uptimeShift = 0;
        Pace.Reset();
    }

    internal static void MoveHandClock(double seconds)
    {
        Pace.Hold(seconds);
        Volatile.Write(ref handClock, handClock + seconds);
    }

    /// <summary>Begins a frame after so many real seconds, and lets game time follow.</summary>
    internal static void BeginFrame(double elapsed) => BeginFrame(elapsed, Math.Min(elapsed, LongestFrame) * Math.Max(0, Scale));

    internal static void BeginFrame(double elapsed, double gameSeconds)
    {
        FrameCount++;
        unscaledDelta = elapsed;
        unscaled += elapsed;
        gameDelta = gameSeconds;
        game += gameSeconds;
    }

    /// <summary>Begins the next fixed step if one is due. A small tolerance keeps rounding from putting it off by a frame.</summary>
    internal static bool NextFixedStep()
    {
        if (fixedGame + fixedDelta > game + 1e-9) return false;
        fixedGame += fixedDelta;
        return true;
    }

#pragma warning disable RS0030 // The one place that reads the machine's clock.
    static DateTime RealUtcNow => DateTime.UtcNow;
#pragma warning restore RS0030

    static double RealUptime
    {
        get
        {
            var countsSleep = OperatingSystem.IsMacOS() ? 6 : 7;
            if (!OperatingSystem.IsWindows() && GetTime(countsSleep, out var time) == 0) return time.Seconds + time.Nanoseconds / 1e9;
            return Environment.TickCount64 / 1000.0;
        }
    }

    /// <summary>The processor time of the calling thread; real time where the system doesn't tell it.</summary>
    internal static double ThreadMilliseconds
    {
        get
        {
            const int ofThread = 3;
            if (OperatingSystem.IsLinux() && GetTime(ofThread, out var time) == 0) return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
            return Stopwatch.GetElapsedTime(startStamp).TotalMilliseconds;
        }
    }

    struct SystemTime
    {
        public nint Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out SystemTime time);

    /// <summary>A hold on the clock by code that waits for an answer from outside the program.</summary>
    sealed class Pace : IDisposable
    {
        static readonly HashSet<Pace> held = [];
        static long since;
        static double advanced;

        public Pace()
        {
            lock (held)
            {
                if (held.Count == 0) (since, advanced) = (Stopwatch.GetTimestamp(), 0);
                held.Add(this);
            }
        }

        public void Dispose()
        {
            lock (held) held.Remove(this);
        }

        public static void Reset()
        {
            lock (held) held.Clear();
        }

        /// <summary>Waits until as much real time has passed since the first hold as the clock will show.</summary>
        public static void Hold(double seconds)
        {
            double ahead;
            lock (held)
            {
                if (held.Count == 0) return;
                advanced += seconds;
                ahead = advanced - Stopwatch.GetElapsedTime(since).TotalSeconds;
            }
            if (ahead > 0) Thread.Sleep(TimeSpan.FromSeconds(ahead));
        }
    }
}
