namespace Varnok;

/// <summary>Whether the margins of a recording are parts of the screen or pixels.</summary>
public enum GifCaptureMode { Ratio, Pixel }

/// <summary>The settings for recordings, which F8 starts and stops.</summary>
[DevVariableGroup]
public static class AniGifOptions
{
    public static int FrameRate = 15;

    /// <summary>How often the recording is played: 0 means for ever, a negative number once.</summary>
    public static int Repeat;

    /// <summary>A higher number gives fewer colours and a smaller file.</summary>
    [DevVariableRange(1, 30)] public static int Quality = 10;

    [DevVariableSeparator] public static GifCaptureMode CaptureMode;
    public static float MarginLeft, MarginTop, MarginRight, MarginBottom;

    /// <summary>The width of the picture. A side of 0 follows from the other; if both are 0, the recorded area keeps its size.</summary>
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
