using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>All clocks of the program. Game time stands still within a frame and follows <see cref="Scale"/>.</summary>
public static partial class Time
{
    /// <summary>A longer hitch slows the game instead of letting things jump past their goals.</summary>
    const double LongestFrame = 0.1;

    static readonly string? machineZone = Environment.GetEnvironmentVariable("TZ");

    // Doubles, so that a long session stays smooth.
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

    /// <summary>Real seconds; moves within a frame and may be read on any thread.</summary>
    public static float SinceStartup => (float)Clock;

    /// <summary>The wall clock. Setting it is what a player does who changes the date of the machine; <see cref="Skip"/> lets time pass.</summary>
    public static DateTime UtcNow
    {
        get => (byHand ? wallStart.AddSeconds(Volatile.Read(ref handClock)) : RealUtcNow) + wallShift;
        set => wallShift += DateTime.SpecifyKind(value, DateTimeKind.Utc) - UtcNow;
    }

    public static DateTime LocalNow => UtcNow.ToLocalTime();

    /// <summary>Seconds since the machine's start, counting through sleep; nobody can set it.</summary>
    public static double Uptime => (byHand ? uptimeStart + Volatile.Read(ref handClock) : RealUptime) + uptimeShift;

    /// <summary>How fast game time passes. 0 stops it, and nothing else.</summary>
    public static float Scale { get; set; } = 1;

    public static int FrameCount { get; private set; }

    /// <summary><see cref="Now"/>, precise however long the session lasts: after two days a float moves on by whole frames only.</summary>
    public static double GameClock => game;

    /// <summary><see cref="SinceStartup"/>, as precise as <see cref="GameClock"/>.</summary>
    public static double Clock => byHand ? Volatile.Read(ref handClock) : Stopwatch.GetElapsedTime(startStamp).TotalSeconds;

    /// <summary>While any is held, a headless clock is no faster than real time.</summary>
    public static IDisposable RealPace() => new Pace();

    /// <summary>Time passes as if the machine had slept: wall clock and uptime move together, game time stands still.</summary>
    public static void Skip(TimeSpan span)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(span, TimeSpan.Zero);
        wallShift += span;
        uptimeShift += span.TotalSeconds;
    }

    /// <summary>The uptime follows from the date, so that a run which goes on where another ended finds both clocks in step.</summary>
    internal static void StartAt(DateTime utc)
    {
        UtcNow = utc;
        uptimeStart = (utc - DateTime.UnixEpoch).TotalSeconds;
        uptimeShift = byHand ? 0 : uptimeStart - RealUptime;
    }

    /// <summary>Puts the whole process into a time zone; null puts it back into the machine's.</summary>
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

    /// <summary>One frame of game time from so many real seconds.</summary>
    internal static void BeginFrame(double elapsed) => BeginFrame(elapsed, Math.Min(elapsed, LongestFrame) * Math.Max(0, Scale));

    internal static void BeginFrame(double elapsed, double gameSeconds)
    {
        FrameCount++;
        unscaledDelta = elapsed;
        unscaled += elapsed;
        gameDelta = gameSeconds;
        game += gameSeconds;
    }

    /// <summary>True for each fixed step that is due. A hair of rounding must not put one off to the next frame.</summary>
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
            const int countsSleep = 7;
            if (OperatingSystem.IsLinux() && GetTime(countsSleep, out var time) == 0) return time.Seconds + time.Nanoseconds / 1e9;
            return Environment.TickCount64 / 1000.0;
        }
    }

    /// <summary>Processor time of the calling thread where the system tells it, else real time.</summary>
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

    /// <summary>Somebody who waits for an answer from outside the program.</summary>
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

        /// <summary>Waits until as much real time has gone by since the first hold as the clock will show.</summary>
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
