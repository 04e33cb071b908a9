using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;

namespace Engine;

/// <summary>Tells what the program is and where its files lie, and ends it.</summary>
public static class Application
{
    static readonly ConcurrentQueue<Action> posted = new();

    public static string ProductName { get; internal set; } = "Tessaly";
    public static string Identifier { get; internal set; } = "";
    public static string Version { get; internal set; } = "";

    /// <summary>The resource path of the window's icon; empty for none.</summary>
    internal static string Icon { get; set; } = "";

    /// <summary>The folder of the packed content, written with forward slashes and none at the end.</summary>
    public static string DataFolder { get; internal set; } = "";
    public static string PersistentFolder { get; internal set; } = "";
    public static string CacheFolder { get; internal set; } = "";
    public static string[] CommandLine { get; internal set; } = [];

    /// <summary>The configuration values given on the command line; they win over all others.</summary>
    public static IReadOnlyDictionary<string, string> StartConfig { get; internal set; } = new Dictionary<string, string>();

    /// <summary>The assembly with the game's own types; null when there is no game.</summary>
    public static Assembly? GameAssembly { get; set; }

    public static bool IsEditor => false;
    public static bool IsPlaying => true;
    public static bool RunInBackground { get; set; }
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether the picture changes only between two refreshes of the monitor, as it would be torn otherwise.</summary>
    public static bool VSync { get; set; } = true;
    public static RuntimePlatform Platform => RuntimePlatform.Android;
    public static GraphicsKind Graphics => GraphicsKind.DesktopOpenGL;
    public static SystemLanguage Language { get; internal set; } = SystemLanguage.English;
    public static Reachability Network => Reachability.LocalNetwork;

    /// <summary>The code with which the program ends after this frame; null while it goes on.</summary>
    internal static int? QuitCode { get; private set; }

    /// <summary>Ends the program after this frame; OnQuit is called first.</summary>
    public static void Quit(int code = 0) => QuitCode ??= code;

    /// <summary>Opens an address in the system's browser; an empty one does nothing.</summary>
    public static void OpenAddress(string url)
    {
        if (string.IsNullOrEmpty(url)) return;
        // Only web and mail addresses: anything else would start whatever program the system connects with it.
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
        // With a separator at its end, the path can only name a folder.
        var whole = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        var own = Path.TrimEndingDirectorySeparator(PersistentFolder) + Path.DirectorySeparatorChar;
        if (whole.StartsWith(own, StringComparison.Ordinal) && Directory.Exists(whole)) HandToSystem(whole, opener: "file manager");
        else EngineConsole.Warning($"Not a folder that can be opened: {folder}");
    }

    /// <summary>Runs an action on the main thread, at the start of the next frame. May be called on any thread.</summary>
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
