namespace Varnok;

/// <summary>Whether the margins of a recording are parts of the screen or pixels.</summary>
public enum GifCaptureMode { Ratio, Pixel }

/// <summary>What F8 records.</summary>
[DevVariableGroup]
public static class AniGifOptions
{
    public static int FrameRate = 15;

    /// <summary>0: for ever; below that: once.</summary>
    public static int Repeat;

    /// <summary>Higher gives fewer colours and a smaller file.</summary>
    [DevVariableRange(1, 30)] public static int Quality = 10;

    [DevVariableSeparator] public static GifCaptureMode CaptureMode;
    public static float MarginLeft, MarginTop, MarginRight, MarginBottom;

    /// <summary>A side of 0 follows from the other; with both at 0 the picture is as large as what it shows.</summary>
    [DevVariableSeparator] public static int ImageWidth = 320;
    public static int ImageHeight;

    [DevVariableSeparator] public static bool OpenWhenCompleted = true;

    public static AniGifModule.Options For(PointI screen)
    {
        var unit = CaptureMode == GifCaptureMode.Pixel ? Vector2.One : new(screen.x, screen.y);
        var (left, top, right, bottom) = (MarginLeft * unit.X, MarginTop * unit.Y, screen.x - MarginRight * unit.X, screen.y - MarginBottom * unit.Y);
        var (width, height) = (right - left, bottom - top);
        return new()
        {
            Quality = Quality,
            FrameRate = FrameRate,
            Repeat = Repeat,
            LogEncodingProgress = true,
            Area = new(left / screen.x, top / screen.y, right / screen.x, bottom / screen.y),
            Size = (ImageWidth, ImageHeight) switch
            {
                (0, 0) => new((int)width, (int)height),
                (_, 0) => new(ImageWidth, (int)(height * ImageWidth / width)),
                (0, _) => new((int)(width * ImageHeight / height), ImageHeight),
                _ => new(ImageWidth, ImageHeight),
            },
        };
    }
}
