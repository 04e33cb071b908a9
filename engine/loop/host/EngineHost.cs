using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Starts the engine with or without a window, runs its frames, and ends everything in order.</summary>
public sealed class EngineHost : IDisposable
{
    /// <summary>The frame rate while the window is not in front.</summary>
    const int BackgroundFrameRate = 15;

    static EngineHost? open;

    readonly IBackEnd backEnd;
    readonly bool steppedByHand;
    readonly FrameLoop loop;
    bool ended;

    public EngineHost(HostOptions options)
    {
        if (open is not null) throw new InvalidOperationException("One engine at a time: dispose the last one first");
        var headless = options.Headless;
        steppedByHand = headless || options.Hurries;
        Time.Begin(steppedByHand);
        if (!headless) FontFace.ListAhead();
        HostSetup.Begin(options);
        backEnd = headless
            ? new HeadlessBackEnd(options.Width, options.Height)
            : new WindowBackEnd(options.Width, options.Height, options.ShareOfScreen, Application.ProductName);
        if (!headless && options.ExpectsSound && !Mixer.IsHeard) EngineConsole.Warning("No sound output could be opened: the game is silent");
        (Screen.Width, Screen.Height, Screen.Dpi) = (backEnd.Width, backEnd.Height, backEnd.Dpi);
        Screen.Title = Application.ProductName;
        Painter.Device = backEnd.Device;
        Painter.DrawsOnRequest = options.DrawsOnRequest;
        if (backEnd is WindowBackEnd && Application.Icon.Length > 0) WindowIcon.Show(Application.Icon);
        loop = new(backEnd);
        open = this;
    }

    internal IBackEnd BackEnd => backEnd;

    /// <summary>The least time from one frame to the next, in seconds; 0 without a limit.</summary>
    internal double FrameSeconds => Application.TargetFrameRate switch
    {
        <= 0 => 0,
        > BackgroundFrameRate when !backEnd.IsFocused || backEnd.IsMinimized => 1.0 / BackgroundFrameRate,
        // A monitor that is a little faster sets the pace, or some pictures would stay twice as long. Its rate is a rounded number.
        var rate when backEnd.RefreshRate > rate && backEnd.RefreshRate < 1.9 * rate => 1.0 / (backEnd.RefreshRate + 1),
        var rate => 1.0 / rate,
    };

    /// <summary>True once the program has quit and all nodes are destroyed.</summary>
    public bool HasEnded => ended;

    /// <summary>Loads and wakes the first scene. If there is none, the program ends with an error.</summary>
    public void LoadFirstScene(string name)
    {
        if (Application.QuitCode is not null || SceneManager.LoadNow(name)) return;
        EngineConsole.Error($"There is no scene {name}");
        Application.Quit(1);
    }

    /// <summary>Runs frames until the game quits, and returns the exit code.</summary>
    public int Run()
    {
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitBySignal);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitBySignal);
        // Comes when the terminal is closed. Whoever uses nohup wants the program to go on then.
        using var hangUp = IgnoresHangUp() ? null : PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitBySignal);
        if (steppedByHand)
            while (!ended) Step();
        var (last, due) = (backEnd.Clock, 0.0);
        while (!ended)
        {
            var now = backEnd.Clock;
            loop.Run(now - last);
            WriteQueue.EndFrame(isSteppedByHand: false);
            last = now;
            EndIfAsked();
            // Counted from the time when this frame was due, so that waits that take a little too long do not add up.
            due = Math.Max(due + FrameSeconds, now);
            if (!ended) backEnd.WaitUntil(due);
        }
        return Application.QuitCode ?? 0;
    }

    /// <summary>Runs a single frame of the given length.</summary>
    public void Step(float seconds = 1f / 60)
    {
        if (ended) return;
        // A float cannot hold a sixtieth exactly, and the errors would add up.
        var exact = seconds == 1f / 60 ? 1.0 / 60 : seconds;
        if (steppedByHand) Time.MoveHandClock(exact);
        loop.Run(exact);
        WriteQueue.EndFrame(steppedByHand);
        EndIfAsked();
    }

    /// <summary>Sets the size of the window; without a window, as if somebody had resized one.</summary>
    public void Resize(int width, int height) => BackEnd.Resize(width, height);

    /// <summary>Lets a run without a window behave as if its window had lost or got the focus; does nothing to a real one.</summary>
    public void SetInFront(bool value)
    {
        if (BackEnd is HeadlessBackEnd imagined) imagined.IsFocused = value;
    }

    /// <summary>Lets a run without a window behave as if its window had been minimised or brought back.</summary>
    public void SetMinimized(bool value) => ((HeadlessBackEnd)BackEnd).IsMinimized = value;

    /// <summary>Ends the program if it is still running, and resets the engine so that another host can follow.</summary>
    public void Dispose()
    {
        if (open != this) return;
        End();
        HostSetup.End();
        open = null;
    }

    void EndIfAsked()
    {
        if (backEnd.WantsToClose) Application.Quit();
        if (Application.QuitCode is not null) End();
    }

    /// <summary>Ends the run. OnQuit is called while all nodes still exist, as saves are written there.</summary>
    void End()
    {
        if (ended) return;
        ended = true;
        Quitting.CallAll();
        HostSetup.SaveAll();
        Quitting.DestroyAll();
        WriteQueue.Finish();
        backEnd.Dispose();
    }

    /// <summary>Whether the program was started with the first signal ignored, which Linux tells by the lowest bit of a number.</summary>
    static bool IgnoresHangUp() => OperatingSystem.IsLinux()
        && File.ReadLines("/proc/self/status").FirstOrDefault(line => line.StartsWith("SigIgn:", StringComparison.Ordinal)) is { } ignored
        && Convert.ToUInt64(ignored["SigIgn:".Length..].Trim(), fromBase: 16) % 2 == 1;

    static void QuitBySignal(PosixSignalContext context)
    {
        context.Cancel = true;
        Application.Quit();
    }
}
