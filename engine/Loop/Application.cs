using System.Reflection;

namespace Engine;

/// <summary>What the program is and where its files lie.</summary>
public static class Application
{
    public static string ProductName { get; internal set; } = "Tessaly";
    public static string Identifier { get; internal set; } = "";
    public static string Version { get; internal set; } = "";

    /// <summary>Ends in "/Assets".</summary>
    public static string DataFolder { get; internal set; } = "";
    public static string PersistentFolder { get; internal set; } = "";
    public static string CacheFolder { get; internal set; } = "";
    public static string[] CommandLine { get; internal set; } = [];

    /// <summary>The assembly with the game's own types.</summary>
    public static Assembly? GameAssembly { get; set; }

    public static bool IsEditor => false;
    public static bool IsPlaying => true;
    public static bool RunInBackground { get; set; }
    public static int TargetFrameRate { get; set; } = 60;
    public static bool VSync { get; set; }
    public static RuntimePlatform Platform => RuntimePlatform.Android;
    public static GraphicsKind Graphics => GraphicsKind.DesktopOpenGL;
    public static SystemLanguage Language { get; internal set; } = SystemLanguage.English;
    public static Reachability Network => Reachability.LocalNetwork;

    public static void Quit(int code = 0) => throw new NotImplementedException();

    /// <summary>Opens an address in the system's browser; an empty one does nothing.</summary>
    public static void OpenAddress(string url) => throw new NotImplementedException();

    /// <summary>From any thread; runs at the start of the next frame.</summary>
    public static void Post(Action action) => throw new NotImplementedException();
}
