using System.Collections;

namespace Quorin;

/// <summary>Records the finished frames into an animated GIF beside the screenshots. A cord scales and encodes them.</summary>
public class AniGifModule : Module
{
    public const string DEFAULT_SAVE_DIRECTORY = "Screenshots/AniGif", DEFAULT_SAVE_NAME = "Ani";

    /// <summary>The encoder holds all frames until the end, so a recording stops by itself at this size.</summary>
    public const long MOST_BYTES = 256L * 1024 * 1024;

    /// <summary>While the cord is so many frames behind, none is captured.</summary>
    const int MOST_WAITING_FRAMES = 8;
    const int QUIT_WAIT_MS = 10_000;

    [Managed] Chore? captureChore;
    Options opt = new();
    Cord? cord;
    TimeTracker progressTracker;
    float captureStartTime, lastFrameCaptureTime;
    int encodedCount;

    /// <summary>A file is there only when it is finished, but its name is taken from the start.</summary>
    string lastPath = "";

    public sealed record Options
    {
        public int Quality = 10, FrameRate = 15, Repeat;

        /// <summary>Of the GIF, in pixels.</summary>
        public PointI Size;

        /// <summary>What is recorded, in parts of the screen from its top left.</summary>
        public RectF Area = RectF.UnitRect;
        public bool LogEncodingProgress;
        public float EncodingProgressPeriod = 4;
    }

    /// <summary>Below the folder of saves.</summary>
    public string SaveFileFolder { get; set; } = DEFAULT_SAVE_DIRECTORY;
    public string SaveFileName { get; set; } = DEFAULT_SAVE_NAME;

    public bool IsRecording { get; private set; }
    public int RecordedFrameCount { get; private set; }
    public float RecordedTime => lastFrameCaptureTime - captureStartTime;

    long FrameBytes => 4L * opt.Size.x * opt.Size.y;

    /// <summary>False, with a line that says why, when it does not start.</summary>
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

    /// <summary>The program is ending: it waits for the file.</summary>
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

    /// <summary>From the lower left, and within the screen.</summary>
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
        // The window may have shrunk.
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
