using System.Collections;

namespace Quorin;

/// <summary>Records the game as an animated GIF, which is saved beside the screenshots. Scaling and encoding happen on a cord.</summary>
public class AniGifModule : Module
{
    public const string DEFAULT_SAVE_DIRECTORY = "Screenshots/AniGif", DEFAULT_SAVE_NAME = "Ani";

    /// <summary>The size in bytes at which a recording stops by itself, because all frames are kept in memory until the end.</summary>
    public const long MOST_BYTES = 256L * 1024 * 1024;

    /// <summary>When this many frames wait to be encoded, no new ones are captured.</summary>
    const int MOST_WAITING_FRAMES = 8;
    const int QUIT_WAIT_MS = 10_000;

    [Managed] Chore? captureChore;
    Options opt = new();
    Cord? cord;
    TimeTracker progressTracker;
    float captureStartTime, lastFrameCaptureTime;
    int encodedCount;

    /// <summary>The path of the file that is being written. It appears only at the end, but no other recording may use its name.</summary>
    string lastPath = "";

    public sealed record Options
    {
        public int Quality = 10, FrameRate = 15, Repeat;

        /// <summary>The size of the GIF in pixels.</summary>
        public PointI Size;

        /// <summary>The recorded part of the screen, from (0, 0) at the top left to (1, 1) at the bottom right.</summary>
        public RectF Area = RectF.UnitRect;
        public bool LogEncodingProgress;
        public float EncodingProgressPeriod = 4;
    }

    /// <summary>The folder of the file, below the folder of saves.</summary>
    public string SaveFileFolder { get; set; } = DEFAULT_SAVE_DIRECTORY;
    public string SaveFileName { get; set; } = DEFAULT_SAVE_NAME;

    public bool IsRecording { get; private set; }
    public int RecordedFrameCount { get; private set; }
    public float RecordedTime => lastFrameCaptureTime - captureStartTime;

    long FrameBytes => 4L * opt.Size.x * opt.Size.y;

    /// <summary>Starts to record. If that is impossible, logs the reason and returns false.</summary>
    public bool StartRecording(Options options)
    {
        var path = PathEx.AssureUniqueFilePath(EnginePath.StorageToFullPath(SaveFileFolder), SaveFileName, ".gif");
        if (FindObstacle(options, path) is { } obstacle)
        {
            EngineConsole.Error("AniGif: Nothing is recorded: " + obstacle);
            return false;
        }
        opt = options;
        lastPath = path;
        if (cord == null)
        {
            cord = new EncodingCord { Polling = false };
            cord.Run("AniGifEncodingCord");
        }
        Cord.DispatchTo(cord, new AniGifEncodeModule.StartEncodingCall
        {
            FilePath = path, Size = opt.Size, Quality = opt.Quality, FrameRate = opt.FrameRate, Repeat = opt.Repeat,
        });
        IsRecording = true;
        RecordedFrameCount = encodedCount = 0;
        captureStartTime = lastFrameCaptureTime = 0;
        captureChore = Chore.Execute(Capture);
        return true;
    }

    public void StopRecording(bool openFile)
    {
        if (!IsRecording) return;
        IsRecording = false;
        captureChore.CancelIfNotOnStack();
        Cord.DispatchTo(cord, new AniGifEncodeModule.FinishEncodingCall { ShowInfo = true, OpenFile = openFile });
        progressTracker = TimeTracker.Create(opt.EncodingProgressPeriod);
    }

    /// <summary>Waits until the file is written, because the program may be ending.</summary>
    public override void OnUnregistering()
    {
        StopRecording(openFile: false);
        if (cord != null && cord.Stop() && !cord.Join(QUIT_WAIT_MS)) EngineConsole.Warning("AniGif: The recording took too long to finish: " + lastPath);
        cord = null;
    }

    string? FindObstacle(Options options, string path) =>
        IsRecording ? "a recording is running."
        : path.Length == 0 ? "there is no name left in " + SaveFileFolder
        : path == lastPath ? "the last one is still being written."
        : options.FrameRate < 1 ? $"the frame rate is {options.FrameRate}."
        : options.Size is { x: < 1 } or { y: < 1 } || PixelsOf(options.Area) is not { width: >= 1, height: >= 1 } ? "the picture is empty."
        : (long)options.Size.x * options.Size.y > MOST_BYTES / 8 || Math.Max(options.Size.x, options.Size.y) > ushort.MaxValue ? "the picture is too large."
        : null;

    /// <summary>The pixels of a part of the screen, counted from the lower left and limited to the screen.</summary>
    static Rect PixelsOf(RectF area)
    {
        var (left, right) = (Across(area.left, Screen.Width), Across(area.right, Screen.Width));
        var (low, high) = (Across(1 - area.bottom, Screen.Height), Across(1 - area.top, Screen.Height));
        return new(left, low, right - left, high - low);

        static float Across(float part, int length) => MathF.Round(Math.Clamp(part, 0, 1) * length);
    }

    IEnumerator Capture()
    {
        while ((RecordedFrameCount + 1) * FrameBytes <= MOST_BYTES)
        {
            yield return WaitFor.OnDisplaying();
            var isDue = RecordedFrameCount == 0 || Time.SinceStartup >= lastFrameCaptureTime + 1f / opt.FrameRate;
            if (isDue && RecordedFrameCount - encodedCount < MOST_WAITING_FRAMES) CaptureFrame();
        }
        EngineConsole.Info($"AniGif: The recording is full. {RecordedTime:F1}s");
        StopRecording(openFile: false);
    }

    void CaptureFrame()
    {
        // Nothing may be left of this part, as the window can become smaller.
        if (PixelsOf(opt.Area) is not { width: >= 1, height: >= 1 } part) return;
        var now = Time.SinceStartup;
        if (RecordedFrameCount++ == 0) captureStartTime = lastFrameCaptureTime = now;
        Cord.DispatchTo(cord, new AniGifEncodeModule.AddFrameCall
        {
            Pixels = ScreenCapture.Read(part), Width = (int)part.width, SinceLast = now - lastFrameCaptureTime,
        });
        lastFrameCaptureTime = now;
    }

    [Handler]
    void Handler(AniGifEncodeModule.EncodingCompleted msg)
    {
        encodedCount = msg.FrameCount;
        if (!IsRecording && opt.LogEncodingProgress && progressTracker.IsPeriodOver)
            EngineConsole.Info($"EncodingProgress: {msg.FrameCount * 100f / RecordedFrameCount:F2}%");
    }

    [Handler]
    void Handler(AniGifEncodeModule.EncodingFinished msg) => lastPath = "";

    sealed class EncodingCord : Cord
    {
        protected override void OnInitialize() => RegisterModule(new AniGifEncodeModule(), groupId: null, ModulePriority.Default);
    }
}
