namespace Engine;

/// <summary>The window's picture, in pixels.</summary>
public static class Screen
{
    public static int Width { get; internal set; } = 1280;
    public static int Height { get; internal set; } = 720;

    /// <summary>What the window's title bar says, from the next frame on.</summary>
    public static string Title { get; set; } = "";

    /// <summary>The window has the keyboard, and is not minimised.</summary>
    public static bool IsInFront { get; internal set; } = true;

    /// <summary>Dots per inch; 0 when unknown.</summary>
    public static float Dpi { get; internal set; }
    public static Rect SafeArea => new(0, 0, Width, Height);
    public static ScreenOrientation Orientation { get; set; } = ScreenOrientation.LandscapeLeft;
    public static int SleepTimeout { get; set; }

    /// <summary>The <see cref="SleepTimeout"/> of a screen that stays on.</summary>
    public const int NeverSleep = -1;

    /// <summary>A size that the window takes at the start of the next frame.</summary>
    public static (int Width, int Height)? WantedSize { get; set; }
}

public enum ScreenOrientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation }
