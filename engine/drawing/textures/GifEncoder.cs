using System.Runtime.InteropServices;
using SixLabors.ImageSharp;
using SixLabors.ImageSharp.Formats.Gif;
using SixLabors.ImageSharp.PixelFormats;
using SixLabors.ImageSharp.Processing;
using SixLabors.ImageSharp.Processing.Processors.Quantization;

namespace Engine;

/// <summary>Makes an animated GIF, on any one thread. It holds all frames until it is saved. Its library only ever writes pictures.</summary>
public sealed class GifEncoder(int width, int height) : IDisposable
{
    /// <summary>A GIF counts in hundredths of a second, and viewers slow down what is shorter than two.</summary>
    const int TicksASecond = 100, ShortestDelay = 2;

    /// <summary>Its first frame is blank, and stays only in a film that got no other.</summary>
    readonly Image<Rgba32> film = new(width, height);
    double seconds;
    int ticks;

    /// <summary>How often the film is shown; 0: for ever, below that: once.</summary>
    public int Repeat { get; init; }

    /// <summary>From 1, with all colours, to 30, with few and the smallest file.</summary>
    public int Quality { get; init; } = 10;

    public int FrameCount => film.Frames.Count - 1;

    /// <summary>Adds a picture of any size, scaled to that of the film.</summary>
    /// <param name="pixels">The lowest row first.</param>
    /// <param name="sinceLast">Seconds for which the frame before it shows.</param>
    public void Add(Color32[] pixels, int pixelsAcross, float sinceLast)
    {
        if (FrameCount > 0) ShowLastFor(sinceLast);
        using var picture = SixLabors.ImageSharp.Image.LoadPixelData<Rgba32>(MemoryMarshal.AsBytes(pixels.AsSpan()), pixelsAcross, pixels.Length / pixelsAcross);
        picture.Mutate(steps => steps.Resize(width, height, KnownResamplers.Triangle).Flip(FlipMode.Vertical));
        film.Frames.AddFrame(picture.Frames.RootFrame);
    }

    /// <summary>Ends the film, so it can be called once. The file appears whole or not at all.</summary>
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

    /// <summary>What one frame loses by rounding, the next makes up for.</summary>
    void ShowLastFor(float duration)
    {
        seconds += duration;
        var delay = Math.Clamp((int)Math.Round(seconds * TicksASecond) - ticks, ShortestDelay, ushort.MaxValue);
        ticks += delay;
        film.Frames[film.Frames.Count - 1].Metadata.GetGifMetadata().FrameDelay = delay;
    }
}
