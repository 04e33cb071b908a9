using System.Diagnostics;

namespace Quorin;

/// <summary>Turns the frames of <see cref="AniGifModule"/> into a file, on a cord of its own.</summary>
public class AniGifEncodeModule : Module
{
    readonly Stopwatch stopwatch = new();
    StartEncodingCall order = new();
    GifEncoder? encoder;

    public class StartEncodingCall : MessageBase
    {
        public string FilePath = "";
        public PointI Size;
        public int Repeat = -1, Quality = 10, FrameRate;
    }

    public class AddFrameCall : MessageBase
    {
        /// <summary>The pixels, beginning with the lowest row. The sender must not change them any more.</summary>
        public Color32[] Pixels = [];
        public int Width;

        /// <summary>Seconds since the previous frame.</summary>
        public float SinceLast;
    }

    public class FinishEncodingCall : MessageBase
    {
        public bool ShowInfo, OpenFile;
    }

    /// <summary>Sent to the main thread after each frame.</summary>
    public class EncodingCompleted : MessageBase
    {
        public int FrameCount;
    }

    /// <summary>Sent to the main thread when the file is written, or when that has failed.</summary>
    public class EncodingFinished : MessageBase;

    public bool IsEncoding => encoder != null;

    GifEncoder? EncoderOrComplain()
    {
        if (!IsEncoding) EngineConsole.Error("AniGifEncodeModule.Handler(): Currently not encoding");
        return encoder;
    }

    [Handler]
    void Handler(StartEncodingCall call)
    {
        order = call;
        encoder = new(call.Size.x, call.Size.y) { Repeat = call.Repeat, Quality = call.Quality };
        stopwatch.Reset();
    }

    [Handler]
    void Handler(AddFrameCall call)
    {
        if (EncoderOrComplain() is not { } film) return;
        stopwatch.Start();
        film.Add(call.Pixels, call.Width, call.SinceLast);
        stopwatch.Stop();
        GameSystem.EnqueueDispatch(new EncodingCompleted { FrameCount = film.FrameCount });
    }

    [Handler]
    void Handler(FinishEncodingCall call)
    {
        using var film = EncoderOrComplain();
        if (film == null) return;
        encoder = null;
        var frames = film.FrameCount;
        try
        {
            stopwatch.Start();
            PathEx.AssurePath(order.FilePath);
            film.Save(order.FilePath, lastFrameSeconds: 1f / order.FrameRate);
            var took = stopwatch.Elapsed;
            if (call.ShowInfo)
                EngineConsole.Info($"Encoding Finished: {order.FilePath} / Frames: {frames} / {took.TotalSeconds:F1}s / {took.TotalMilliseconds / Math.Max(frames, 1):F1}ms");
            if (call.OpenFile && OperatingSystem.IsWindows()) Process.Start(new ProcessStartInfo(order.FilePath) { UseShellExecute = true })?.Dispose();
        }
        finally
        {
            GameSystem.EnqueueDispatch(new EncodingFinished());
        }
    }
}
