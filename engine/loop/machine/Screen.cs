namespace Engine;

/// <summary>The size and state of the window; sizes are in pixels.</summary>
public static class Screen
{
    public static int Width { get; internal set; } = 1280;
    public static int Height { get; internal set; } = 720;

    /// <summary>The text of the window's title bar; changes show from the next frame on.</summary>
    public static string Title { get; set; } = "";

    /// <summary>Whether the window has the keyboard and is not minimised.</summary>
    public static bool IsInFront { get; internal set; } = true;

    /// <summary>Dots per inch of the monitor; 0 when unknown.</summary>
    public static float Dpi { get; internal set; }
    public static Rect SafeArea => new(0, 0, Width, Height);
    public static ScreenOrientation Orientation { get; set; } = ScreenOrientation.LandscapeLeft;
    public static int SleepTimeout { get; set; }

    /// <summary>The <see cref="SleepTimeout"/> for a screen that stays on.</summary>
    public const int NeverSleep = -1;

    /// <summary>The size that the window gets at the start of the next frame; null when it stays as it is.</summary>
    public static (int Width, int Height)? WantedSize { get; set; }
}

public enum ScreenOrientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation }
