namespace Varnok;

/// <summary>Calculates the part of the screen that notches and rounded corners don't cover, in pixels from the lower left corner.</summary>
public static class SafeAreaHelper
{
    const float HOME_BAR_SIDE = 40;

    static readonly string[] iphoneXModels = ["iPhone10,3", "iPhone10,6", "iPhone11,8", "iPhone11,2", "iPhone11,6", "iPhone11,4"];
    static readonly string[] galaxyS10Models = ["samsung SM-G970", "samsung SM-G973", "samsung SM-G975"];

    public static Rect GetSafeArea()
    {
        float width = Screen.Width;
        // Developers can test screens as on a phone with a notch.
        if (GameSystem.IsConfigOn("SafeAreaTest")) return FromEdges(width * 0.0541f, 0, width * 0.9458f, Screen.Height);

        var area = Screen.SafeArea;
        if (IsIphoneX() && Screen.Orientation is ScreenOrientation.LandscapeLeft or ScreenOrientation.LandscapeRight)
            return FromEdges(area.x - HOME_BAR_SIDE, 0, area.xMax + HOME_BAR_SIDE, area.yMax);
        if (IsGalaxyS10FullScreen()) return FromEdges(area.x + width * 0.05f, area.y, area.xMax - width * 0.05f, area.yMax);
        return area;
    }

    public static bool IsIphoneX() => iphoneXModels.Contains(Device.Model);

    public static bool IsGalaxyS10FullScreen() =>
        galaxyS10Models.Any(model => Device.Model.StartsWith(model, StringComparison.Ordinal)) && EngineMath.Approximately((float)Screen.Width / Screen.Height, 19 / 9f);

    /// <summary>Returns the lower left and upper right corner of the safe area, as fractions of the screen.</summary>
    public static (Vector2 Min, Vector2 Max) GetFractions()
    {
        var area = GetSafeArea();
        var screen = new Vector2(Screen.Width, Screen.Height);
        return (new Vector2(area.x, area.y) / screen, new Vector2(area.xMax, area.yMax) / screen);
    }

    static Rect FromEdges(float left, float bottom, float right, float top) => new(left, bottom, right - left, top - bottom);
}
