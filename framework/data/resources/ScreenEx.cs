namespace Quorin;

/// <summary>The size of the screen, in pixels and inches.</summary>
public static class ScreenEx
{
    public static int NativeWidth { get; private set; }
    public static int NativeHeight { get; private set; }

    /// <summary>Remembers the present resolution, before the game changes it.</summary>
    public static void BackupNativeResolution() => (NativeWidth, NativeHeight) = (Screen.Width, Screen.Height);

    /// <summary>The dots per inch of the screen; the default value when the device does not say.</summary>
    public static float GetDpi(float defaultValue) => Screen.Dpi > 0 ? Screen.Dpi : defaultValue;

    /// <summary>The length of the screen's diagonal in inches.</summary>
    public static float GetSizeInInch(float defaultDpi) => Diagonal / GetDpi(defaultDpi);

    /// <summary>The dots per inch of a screen whose diagonal has this length in inches.</summary>
    public static float CalculateDpi(float inch) => Diagonal / inch;

    static float Diagonal => new Vector2(NativeWidth, NativeHeight).Length();
}
