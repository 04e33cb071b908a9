using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;

namespace Engine;

/// <summary>What the program is and where its files lie.</summary>
public static class Application
{
    static readonly ConcurrentQueue<Action> posted = new();

    public static string ProductName { get; internal set; } = "Tessaly";
    public static string Identifier { get; internal set; } = "";
    public static string Version { get; internal set; } = "";

    /// <summary>The resource path of the window's icon; empty for none.</summary>
    internal static string Icon { get; set; } = "";

    /// <summary>Ends in "/Assets".</summary>
    public static string DataFolder { get; internal set; } = "";
    public static string PersistentFolder { get; internal set; } = "";
    public static string CacheFolder { get; internal set; } = "";
    public static string[] CommandLine { get; internal set; } = [];

    /// <summary>Configuration values that this run was started with; they win over every asset.</summary>
    public static IReadOnlyDictionary<string, string> StartConfig { get; internal set; } = new Dictionary<string, string>();

    /// <summary>The assembly with the game's own types.</summary>
    public static Assembly? GameAssembly { get; set; }

    public static bool IsEditor => false;
    public static bool IsPlaying => true;
    public static bool RunInBackground { get; set; }
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Pictures change between two refreshes of the monitor, or they would show a tear.</summary>
    public static bool VSync { get; set; } = true;
    public static RuntimePlatform Platform => RuntimePlatform.Android;
    public static GraphicsKind Graphics => GraphicsKind.DesktopOpenGL;
    public static SystemLanguage Language { get; internal set; } = SystemLanguage.English;
    public static Reachability Network => Reachability.LocalNetwork;

    /// <summary>The code with which the program ends after this frame; null while it goes on.</summary>
    internal static int? QuitCode { get; private set; }

    /// <summary>Ends the program after this frame; OnQuit comes first.</summary>
    public static void Quit(int code = 0) => QuitCode ??= code;

    /// <summary>Opens an address in the system's browser; an empty one does nothing.</summary>
    public static void OpenAddress(string url)
    {
        if (string.IsNullOrEmpty(url)) return;
        // Only the web: anything else would start whatever the system ties to it.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https" or "mailto"))
        {
            EngineConsole.Warning($"Not an address that can be opened: {url}");
            return;
        }
        HandToSystem(address.AbsoluteUri, opener: "browser");
    }

    /// <summary>Shows a folder in the system's file manager, but only one within the <see cref="PersistentFolder"/>.</summary>
    public static void OpenFolder(string folder)
    {
        // With the separator at its end, the path can name nothing but a folder.
        var whole = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        var own = Path.TrimEndingDirectorySeparator(PersistentFolder) + Path.DirectorySeparatorChar;
        if (whole.StartsWith(own, StringComparison.Ordinal) && Directory.Exists(whole)) HandToSystem(whole, opener: "file manager");
        else EngineConsole.Warning($"Not a folder that can be opened: {folder}");
    }

    /// <summary>From any thread; runs at the start of the next frame.</summary>
    public static void Post(Action action) => posted.Enqueue(action);

    internal static void RunPosted()
    {
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var action); left--)
            Guard.Call(action, static a => a());
    }

    internal static void Reset()
    {
        posted.Clear();
        QuitCode = null;
        (RunInBackground, TargetFrameRate, VSync) = (false, 60, true);
    }

    static void HandToSystem(string target, string opener)
    {
        try
        {
            Process.Start(new ProcessStartInfo(target) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception exception) when (exception is System.ComponentModel.Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            EngineConsole.Warning($"No {opener} for {target}: {exception.Message}");
        }
    }
}
