using System.Runtime.InteropServices;
using SixLabors.ImageSharp;
using SixLabors.ImageSharp.Formats.Gif;
using SixLabors.ImageSharp.PixelFormats;
using SixLabors.ImageSharp.Processing;
using SixLabors.ImageSharp.Processing.Processors.Quantization;

namespace Engine;

/// <summary>Makes an animated GIF. Any single thread may use it. All frames are held in memory until the film is saved.</summary>
public sealed class GifEncoder(int width, int height) : IDisposable
{
    /// <summary>GIF delays are in hundredths of a second, and viewers slow down frames that are shorter than two.</summary>
    const int TicksASecond = 100, ShortestDelay = 2;

    /// <summary>The frames so far. The first is blank, and is saved only when no other has been added.</summary>
    readonly Image<Rgba32> film = new(width, height);
    double seconds;
    int ticks;

    /// <summary>How often the film is repeated: 0 for ever, less than 0 for a film that plays once.</summary>
    public int Repeat { get; init; }

    /// <summary>From 1, for all colours, to 30, for few colours and the smallest file.</summary>
    public int Quality { get; init; } = 10;

    public int FrameCount => film.Frames.Count - 1;

    /// <summary>Adds a picture of any size, scaled to the size of the film.</summary>
    /// <param name="pixels">The picture's pixels, the lowest row first.</param>
    /// <param name="sinceLast">How long the frame before this one shows, in seconds.</param>
    public void Add(Color32[] pixels, int pixelsAcross, float sinceLast)
    {
        if (FrameCount > 0) ShowLastFor(sinceLast);
        using var picture = SixLabors.ImageSharp.Image.LoadPixelData<Rgba32>(MemoryMarshal.AsBytes(pixels.AsSpan()), pixelsAcross, pixels.Length / pixelsAcross);
        picture.Mutate(steps => steps.Resize(width, height, KnownResamplers.Triangle).Flip(FlipMode.Vertical));
        film.Frames.AddFrame(picture.Frames.RootFrame);
    }

    /// <summary>Ends the film and writes it; may be called only once. The file appears whole or not at all.</summary>
    public void Save(string file, float lastFrameSeconds)
    {
        ShowLastFor(lastFrameSeconds);
        if (FrameCount > 0) film.Frames.RemoveFrame(0);
        film.Metadata.GetGifMetadata().RepeatCount = (ushort)(Repeat < 0 ? 1 : Math.Min(Repeat, ushort.MaxValue));
        var colors = new QuantizerOptions { Dither = null, MaxColors = 256 - 7 * (Math.Clamp(Quality, 1, 30) - 1) };
        using var bytes = new MemoryStream();
        film.SaveAsGif(bytes, new() { ColorTableMode = GifColorTableMode.Local, Quantizer = new OctreeQuantizer(colors) });
        SafeFile.Write(file, bytes.GetBuffer().AsSpan(0, (int)bytes.Length));
    }

    public void Dispose() => film.Dispose();

    /// <summary>Sets how long the last frame shows. What one frame loses by rounding, the next one makes up for.</summary>
    void ShowLastFor(float duration)
    {
        seconds += duration;
        var delay = Math.Clamp((int)Math.Round(seconds * TicksASecond) - ticks, ShortestDelay, ushort.MaxValue);
        ticks += delay;
        film.Frames[film.Frames.Count - 1].Metadata.GetGifMetadata().FrameDelay = delay;
    }
}
