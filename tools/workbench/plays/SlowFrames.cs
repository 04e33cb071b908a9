using System.Globalization;
using System.Runtime;

namespace Workbench;

/// <summary>
/// Prints each frame of a play or journey that took the main thread too much processor time, and what had just opened, for "--slow-frames".
/// All frames are drawn, as fast as the machine allows.
/// </summary>
[RunOrder(-2001)]
sealed class SlowFrames : ScriptComponent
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
    TimeSpan compiled;
    TimeSpan collected;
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
        var (compiling, collecting) = (JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration());
        if (FrameStats.WorkMs + FrameStats.GraphicsWorkMs > most) Report(compiling - compiled, collecting - collected);
        if (frames % FRAMES_OF_NEWS == 0) known = FindScreens();
        wasCovered = TransitionManager.OnTransition;
        (compiled, collected) = (JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration());
    }

    void Report(TimeSpan compiling, TimeSpan collecting)
    {
        var screens = FindScreens();
        Console.WriteLine(FormattableString.Invariant($"{Time.Now,7:0.00} s: {FrameStats.EngineMs,3:0} ms; work {FrameStats.WorkMs:0}, graphics library {FrameStats.GraphicsWorkMs:0}")
            + FormattableString.Invariant($"; compiling {compiling.TotalMilliseconds:0}, collecting {collecting.TotalMilliseconds:0}")
            + $"; {(wasCovered ? "behind the curtain" : GameSystem.FindModule<AppStateModule>()?.CurrentState)}; new: {string.Join(", ", screens.Except(known))}");
        known = screens;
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
}
