using System.Globalization;
using System.Runtime;
using System.Runtime.InteropServices;

namespace Workbench;

/// <summary>
/// Prints each frame of a play or journey that took the main thread too much processor time, and what had just opened, for "--slow-frames".
/// All frames are drawn, as fast as the machine allows.
/// </summary>
[RunOrder(-2001)]
sealed partial class SlowFrames : ScriptComponent
{
    public const string OPTION = "--slow-frames";

    /// <summary>After how many frames a screen no longer counts as new, and so not as the cause of a slow frame.</summary>
    const int FRAMES_OF_NEWS = 30;

    /// <summary>The size in bytes from which on a new texture is named; smaller ones take hardly any time.</summary>
    const int LARGE = 1 << 20;

    readonly List<Canvas> canvases = [];
    readonly List<Texture> textures = [];
    HashSet<string> known = [];
    float most;
    Spent spent;
    int frames;

    /// <summary>Whether the curtain was closed when the frame began; it may begin to open at the frame's end.</summary>
    bool wasCovered;

    /// <summary>True while frames are measured. Checks beside the play should pause then, since they would make frames slow.</summary>
    public static bool IsWatching { get; private set; }

    /// <summary>Begins to measure frames, if the command line asks for it.</summary>
    public static void Watch()
    {
        if (Application.CommandLine.SkipWhile(word => word != OPTION).ElementAtOrDefault(1) is not { } limit) return;
        IsWatching = true;
        var node = new SceneNode(nameof(SlowFrames));
        KeepAcrossLoads(node);
        node.AddComponent<SlowFrames>().most = float.Parse(limit, CultureInfo.InvariantCulture);
    }

    protected override void OnUpdate()
    {
        frames++;
        if (FrameStats.WorkMs + FrameStats.GraphicsWorkMs > most) Report(Spent.SoFar);
        if (frames % FRAMES_OF_NEWS == 0) known = FindScreens();
        wasCovered = TransitionManager.OnTransition || GameSystem.FindModule<TransitionModule>() is { State: TransitionState.Out };
        spent = Spent.SoFar;
    }

    void Report(Spent now)
    {
        var screens = FindScreens();
        Console.WriteLine(FormattableString.Invariant($"{Time.Now,7:0.00} s: {FrameStats.EngineMs,3:0} ms; work {FrameStats.WorkMs:0}, graphics library {FrameStats.GraphicsWorkMs:0}")
            + FormattableString.Invariant($"; compiling {now.Compiling - spent.Compiling:0} ({now.OwnMethods - spent.OwnMethods} of methods {spent.Methods + 1} to {now.Methods})")
            + FormattableString.Invariant($", collecting {now.Collecting - spent.Collecting:0}{Collected(now)}, system {now.System - spent.System:0} ({now.Pages - spent.Pages} pages)")
            + $"; {(wasCovered ? "behind the curtain" : GameSystem.FindModule<AppStateModule>()?.CurrentState)}; new: {string.Join(", ", screens.Except(known))}");
        known = screens;
    }

    /// <summary>Which generation the frame collected, and how much of it was still in use: marking and moving that is what takes time.</summary>
    string Collected(Spent now)
    {
        if (now.Collections == spent.Collections) return "";
        var last = GC.GetGCMemoryInfo(GCKind.Any);
        return FormattableString.Invariant($" (generation {last.Generation}, {last.PromotedBytes / 1e6:0.0} MB kept)");
    }

    HashSet<string> FindScreens()
    {
        canvases.Clear();
        SceneNode.AllActive(canvases);
        Texture.AllLoaded(textures);
        var pages = textures.Where(texture => texture.DeviceId != 0 && texture.Bytes >= LARGE).Select(texture => $"{texture.Name} ({texture.Bytes >> 20} MB)");
        return [.. pages, .. canvases.SelectMany(canvas => Enumerable.Range(0, canvas.Transform.ChildCount).Select(canvas.Transform.GetChild)
            .Where(child => child.Node.ActiveSelf).Select(child => $"{canvas.Name}/{child.Name}"))];
    }

    /// <summary>What the main thread has spent since the start of the program, in milliseconds, and how often.</summary>
    readonly partial record struct Spent(double Compiling, int OwnMethods, int Methods, double Collecting, int Collections, double System, long Pages)
    {
        public static Spent SoFar
        {
            get
            {
                const int ofThread = 1;
                Usage usage = default;
                if (OperatingSystem.IsLinux()) _ = GetUsage(ofThread, out usage);
                return new(JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds, (int)JitInfo.GetCompiledMethodCount(currentThread: true), (int)JitInfo.GetCompiledMethodCount(),
                    GC.GetTotalPauseDuration().TotalMilliseconds, GC.CollectionCount(0), usage.SystemSeconds * 1e3 + usage.SystemMicroseconds / 1e3, usage.PagesTouched + usage.PagesRead);
            }
        }

        [LibraryImport("libc", EntryPoint = "getrusage")]
        private static partial int GetUsage(int whose, out Usage usage);

        /// <summary>The system's own record, with room for its further members.</summary>
        [StructLayout(LayoutKind.Sequential)]
        struct Usage
        {
            public nint Seconds, Microseconds, SystemSeconds, SystemMicroseconds, LargestKilobytes, Unused1, Unused2, Unused3, PagesTouched, PagesRead;
            readonly nint more1, more2, more3, more4, more5, more6, more7, more8;
        }
    }
}
