using System.Diagnostics;

namespace Engine;

/// <summary>The order of a frame.</summary>
internal sealed class FrameLoop(IBackEnd backEnd)
{
    /// <summary>Above normal speed whole frames of this length follow each other, so that a seed gives the same play at every speed.</summary>
    const double FastFrame = 1.0 / 60;
    const int MostFastFrames = 200;

    readonly List<InputEvent> input = [];
    double owed;
    bool minimized, focused = true;

    public void Run(double elapsed)
    {
        var began = Stopwatch.GetTimestamp();
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        TakeIn();
        if (Time.Scale > 1)
        {
            // Too early for a whole frame: the last picture stays.
            if (!RunFast(elapsed)) return;
        }
        else
        {
            owed = 0;
            Time.BeginFrame(elapsed);
            Frame(true);
        }
        FrameStats.EngineMs = (float)Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        ScreenCapture.SaveWanted();
        backEnd.Present();
        FrameStats.AllocatedBytes = GC.GetAllocatedBytesForCurrentThread() - allocated;
        FrameStats.FrameMs = (float)Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    bool RunFast(double elapsed)
    {
        owed += elapsed * Time.Scale;
        var frames = (int)(owed / FastFrame + 1e-6);
        owed = frames > MostFastFrames ? 0 : owed - frames * FastFrame;
        frames = Math.Min(frames, MostFastFrames);
        for (var i = 1; i <= frames; i++)
        {
            Time.BeginFrame(elapsed / frames, FastFrame);
            // Whoever went back to normal speed gets no further frame of this picture.
            var last = i == frames;
            Frame(last);
            if (last) break;
            if (Time.Scale <= 1 || Application.QuitCode is not null)
            {
                if (!minimized) Painter.DrawFrame();
                break;
            }
            // What was pressed is pressed in one frame only.
            TakeIn();
        }
        return frames > 0;
    }

    void TakeIn()
    {
        input.Clear();
        backEnd.TakeInput(input);
        Input.BeginFrame(input, backEnd.Clock);
        (Screen.Width, Screen.Height, Screen.Dpi) = (backEnd.Width, backEnd.Height, backEnd.Dpi);
        Application.RunPosted();
        SceneManager.RunLoads();
        if (backEnd.IsMinimized != minimized) FramePasses.ReportPause(minimized = !minimized);
        if (backEnd.IsFocused != focused) FramePasses.ReportFocus(focused = !focused);
    }

    void Frame(bool draws)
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
        if (draws && !minimized) Painter.DrawFrame();
        Routines.RunEndOfFrame();
    }
}
