using System.Diagnostics;

namespace Workbench;

/// <summary>Measures times and memory, and prints each figure beside its goal.</summary>
static class BenchLine
{
    /// <summary>Whether everything is done only once, to test that benches still work. Their figures then mean nothing.</summary>
    public static bool IsBrief { get; set; }

    /// <summary>How often a bench does something: the usual number, or once in a brief run.</summary>
    public static int Times(int usual) => IsBrief ? 1 : usual;

    public static void Print(string what, double value, string unit, double? goal, bool more = false) =>
        Console.WriteLine(FormattableString.Invariant($"{what,-48} {value,12:0.###} {unit,-8}") + (goal is { } aim ? FormattableString.Invariant($" goal {(more ? "over" : "under")} {aim:0.###}") : ""));

    /// <summary>Runs many frames, neither shown nor waited for, and prints the median of the engine's time and memory.</summary>
    public static void Frames(EngineHost host, int frames, string what, double goal)
    {
        frames = Times(frames);
        for (var i = 0; i < Times(60); i++) host.Step();
        var (times, graphics, bytes) = (new double[frames], new double[frames], new double[frames]);
        for (var i = 0; i < frames; i++)
        {
            host.Step();
            (times[i], graphics[i], bytes[i]) = (FrameStats.EngineMs, FrameStats.GraphicsMs, FrameStats.AllocatedBytes);
        }
        Array.Sort(times);
        Array.Sort(graphics);
        Array.Sort(bytes);
        Print($"{what}: a frame", times[frames / 2], "ms", goal);
        // Without a graphics card, this is most of the frame.
        Print("of it in the graphics library", graphics[frames / 2], "ms", null);
        Print("allocated in it", bytes[frames / 2], "bytes", 1);
    }

    /// <summary>Runs something without its output, which would stand between the figures.</summary>
    public static T Quietly<T>(Func<T> run)
    {
        var report = Console.Out;
        Console.SetOut(TextWriter.Null);
        var result = run();
        Console.SetOut(report);
        return result;
    }

    public static void Textures(string where, double? goal) => Print($"textures {where}", Texture.BytesOnDevice() / (1024.0 * 1024), "MB", goal);

    /// <summary>The median time of several runs in milliseconds, so that one interruption by the machine doesn't count.</summary>
    public static double Milliseconds(int runs, Action run)
    {
        runs = Times(runs);
        var times = new double[runs];
        for (var i = 0; i < runs; i++)
        {
            var began = Stopwatch.GetTimestamp();
            run();
            times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[runs / 2];
    }
}
