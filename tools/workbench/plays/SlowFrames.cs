using System.Globalization;
using System.Runtime;

namespace Workbench;

/// <summary>
/// "--slow-frames MS" prints each frame of a play or journey that took the main thread more processor time, and what had just opened.
/// Every frame is drawn, as fast as the machine allows.
/// </summary>
[RunOrder(-2001)]
sealed class SlowFrames : ScriptComponent
{
    public const string OPTION = "--slow-frames";

    /// <summary>Screens that have been there longer are not what made a frame slow.</summary>
    const int FRAMES_OF_NEWS = 30;

    /// <summary>Smaller pictures take no time worth naming.</summary>
    const int LARGE = 1 << 20;

    readonly List<Canvas> canvases = [];
    readonly List<Texture> textures = [];
    HashSet<string> known = [];
    float most;
    TimeSpan compiled;
    TimeSpan collected;
    int frames;

    /// <summary>When the frame began: a curtain may begin to open at its end.</summary>
    bool wasCovered;

    /// <summary>Whoever checks something beside a play leaves it then: it would make frames slow itself.</summary>
    public static bool IsWatching { get; private set; }

    /// <summary>Does nothing unless the command line has the option.</summary>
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
