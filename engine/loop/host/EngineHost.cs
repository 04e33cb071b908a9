using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Owns the loop: opens the back end, runs frames, ends everything in order.</summary>
public sealed class EngineHost : IDisposable
{
    /// <summary>Frames a second of a window that is not in front.</summary>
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
        backEnd = headless ? new HeadlessBackEnd(options.Width, options.Height) : new WindowBackEnd(options.Width, options.Height, Application.ProductName);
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

    /// <summary>The least time from one frame to the next; 0 without a limit.</summary>
    internal double FrameSeconds => Application.TargetFrameRate switch
    {
        <= 0 => 0,
        > BackgroundFrameRate when !backEnd.IsFocused || backEnd.IsMinimized => 1.0 / BackgroundFrameRate,
        var rate => 1.0 / rate,
    };

    /// <summary>The program has quit, and all nodes are gone.</summary>
    public bool HasEnded => ended;

    /// <summary>Places the scene and wakes it. Without one there is nothing to run.</summary>
    public void LoadFirstScene(string name)
    {
        if (Application.QuitCode is not null || SceneManager.LoadNow(name)) return;
        EngineConsole.Error($"There is no scene {name}");
        Application.Quit(1);
    }

    /// <summary>Runs until the game quits and gives the exit code.</summary>
    public int Run()
    {
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitBySignal);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitBySignal);
        if (steppedByHand)
            while (!ended) Step();
        var (last, due) = (backEnd.Clock, 0.0);
        while (!ended)
        {
            var now = backEnd.Clock;
            loop.Run(now - last);
            last = now;
            EndIfAsked();
            // Counted from when this frame was due, so that waits which take a little too long do not add up.
            due = Math.Max(due + FrameSeconds, now);
            if (!ended) backEnd.WaitUntil(due);
        }
        return Application.QuitCode ?? 0;
    }

    /// <summary>Runs one frame by hand.</summary>
    public void Step(float seconds = 1f / 60)
    {
        if (ended) return;
        // The float nearest to a sixtieth is not a sixtieth, and it adds up.
        var exact = seconds == 1f / 60 ? 1.0 / 60 : seconds;
        if (steppedByHand) Time.MoveHandClock(exact);
        loop.Run(exact);
        EndIfAsked();
    }

    /// <summary>In a run without a window: as if somebody had pulled it to that size.</summary>
    public void Resize(int width, int height) => BackEnd.Resize(width, height);

    /// <summary>Without a window: as if the player had gone to another one, or come back. A real window knows by itself.</summary>
    public void SetInFront(bool value)
    {
        if (BackEnd is HeadlessBackEnd imagined) imagined.IsFocused = value;
    }

    /// <summary>Without a window: as if the player had minimised it, or brought it back.</summary>
    public void SetMinimized(bool value) => ((HeadlessBackEnd)BackEnd).IsMinimized = value;

    /// <summary>Ends the program if that has not happened, and leaves everything as it was before.</summary>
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

    /// <summary>OnQuit comes while all nodes still stand: saves are written there.</summary>
    void End()
    {
        if (ended) return;
        ended = true;
        Quitting.CallAll();
        HostSetup.SaveAll();
        Quitting.DestroyAll();
        backEnd.Dispose();
    }

    static void QuitBySignal(PosixSignalContext context)
    {
        context.Cancel = true;
        Application.Quit();
    }
}
