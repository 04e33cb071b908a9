using System.Diagnostics;

namespace Engine;

/// <summary>Runs frames: input, fixed steps, updates, routines, layouts and drawing, in this order.</summary>
internal sealed class FrameLoop(IBackEnd backEnd)
{
    /// <summary>The length of all frames at more than normal speed, so that a seed gives the same play at every speed.</summary>
    const double FastFrame = 1.0 / 60;
    const int MostFastFrames = 200;

    readonly List<InputEvent> input = [];
    double owed;
    bool minimized, focused = true;

    public void Run(double elapsed)
    {
        var began = Stopwatch.GetTimestamp();
        var worked = Time.ThreadMilliseconds;
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var isFast = Time.Scale > 1;
        // It is too early for a whole frame, so the last picture stays.
        var frames = isFast ? TakeFastFrames(elapsed) : 1;
        if (frames == 0) return;

        for (var left = frames; left > 0;)
        {
            // Input is taken in for each frame, so that a press counts in one frame only.
            TakeIn();
            if (isFast) Time.BeginFrame(elapsed / frames, FastFrame);
            else Time.BeginFrame(elapsed);
            MoveOn();
            // Once the game is back at normal speed, no further frame belongs to this picture.
            left = Time.Scale > 1 && Application.QuitCode is null ? left - 1 : 0;
            if (left == 0 && !minimized) Painter.DrawFrame();
            Routines.RunEndOfFrame();
        }

        FrameStats.EngineMs = (float)Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        FrameStats.WorkMs = (float)(Time.ThreadMilliseconds - worked) - FrameStats.GraphicsWorkMs;
        ScreenCapture.SaveWanted();
        if (!minimized && !Painter.IsOwedFrame) backEnd.Present();
        FrameStats.AllocatedBytes = GC.GetAllocatedBytesForCurrentThread() - allocated;
        FrameStats.FrameMs = (float)Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    int TakeFastFrames(double elapsed)
    {
        owed += elapsed * Time.Scale;
        var frames = (int)(owed / FastFrame + 1e-6);
        owed = frames > MostFastFrames ? 0 : owed - frames * FastFrame;
        return Math.Min(frames, MostFastFrames);
    }

    void TakeIn()
    {
        input.Clear();
        backEnd.TakeInput(input);
        Input.BeginFrame(input, backEnd.Clock);
        if (Input.TakeFullScreenKey()) backEnd.IsFullScreen = !backEnd.IsFullScreen;
        TakeSize();
        Application.RunPosted();
        SceneManager.RunLoads();
        if (backEnd.IsMinimized != minimized) FramePasses.ReportPause(minimized = !minimized);
        Mixer.IsSilenced = minimized;
        if (backEnd.IsFocused != focused)
        {
            if (focused) Input.CancelPresses();
            FramePasses.ReportFocus(focused = !focused);
        }
        Screen.IsInFront = focused && !minimized;
        backEnd.Title = Screen.Title;
    }

    /// <summary>Takes over the window's size. Canvases follow at once, so that their sizes are right in this frame, too.</summary>
    void TakeSize()
    {
        if (Screen.WantedSize is { } wanted) backEnd.Resize(wanted.Width, wanted.Height);
        Screen.WantedSize = null;
        var (width, height) = (backEnd.Width, backEnd.Height);
        // Minimised windows have no size on some systems.
        if (width <= 0 || height <= 0 || (width, height) == (Screen.Width, Screen.Height)) return;
        (Screen.Width, Screen.Height) = (width, height);
        Input.CancelPresses();
        Canvas.FitRoots();
    }

    static void MoveOn()
    {
        while (Time.NextFixedStep()) FramePasses.FixedUpdate.Run();
        FramePasses.RunStarts();
        FramePasses.Update.Run();
        Routines.RunFrame();
        AnimationUpdates.Run();
        SoundUpdates.Run();
        FramePasses.RunStarts();
        FramePasses.LateUpdate.Run();
        Destruction.RunRequests();
        FramePasses.LetGo();
        FramePasses.RunStarts();
        CanvasUpdates.Run();
        SceneNode.ForgetChangedRects();
    }
}
