/*
 * Ties a Raylib window to the input collector, the OpenGL device and the sound output, which are
 * created after the window and released before it closes. Events gather in the collector at each
 * poll, from TakeInput as well as WaitUntil, and leave it when TakeInput hands them over. Present
 * applies a change of vertical sync and then shows the finished picture. Times given to WaitUntil
 * must be on the scale of Clock.
 */
using System.Diagnostics;
using Raylib_cs;

namespace Engine;

/// <summary>A desktop window with its input, drawing and sound.</summary>
internal sealed class WindowBackEnd : IBackEnd
{
    public const string NoWindow = "No window could be opened: is there a display with OpenGL 3.3?";
    const double SecondsBetweenPolls = 0.002, SecondsBetweenLooksAtMonitor = 5;

    readonly WindowInput input;
    readonly WindowDevice device;
    readonly SoundOutput? sound;
    bool vsync;
    double nextLookAtMonitor;

    /// <param name="shareOfScreen">As in <see cref="HostOptions.ShareOfScreen"/>.</param>
    public WindowBackEnd(int width, int height, float shareOfScreen, string title)
    {
        // Attached before the window opens, so that a failed start of the library reaches the
        // handler, which ends the program.
        WindowMessages.Attach();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady()) throw new InvalidOperationException(NoWindow);
        // Raylib takes Escape as a wish to close unless the exit key is cleared.
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(480, 270);
        if (shareOfScreen > 0) FitScreen(width, height, shareOfScreen);
        // Shown only after it has its size and place, so that it doesn't visibly jump.
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        Dpi = ReadDpi();
        input = new();
        device = new();
        sound = SoundOutput.Open();
    }

    public int Width => Raylib.GetRenderWidth();
    public int Height => Raylib.GetRenderHeight();

    /// <summary>Dots per inch of the monitor that the window opened on.</summary>
    public float Dpi { get; }

    /// <summary>Whether the window fills the monitor. The resolution stays the same, so that other windows keep their places.</summary>
    public bool IsFullScreen
    {
        get => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            // The library can only toggle, so setting the present state again would undo it.
            if (value != IsFullScreen) Raylib.ToggleBorderlessWindowed();
        }
    }

    public string Title
    {
        get;
        set
        {
            if (value != field) Raylib.SetWindowTitle(field = value);
        }
    } = "";

    public bool IsMinimized => Raylib.IsWindowMinimized();
    public bool IsFocused => Raylib.IsWindowFocused();
    public bool WantsToClose => input.WantsToClose;
    public IDrawDevice Device => device;
    public double Clock => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    public int RefreshRate { get; private set; }

    public void Resize(int width, int height) => Raylib.SetWindowSize(width, height);

    public void TakeInput(List<InputEvent> events)
    {
        input.Poll();
        input.Take(events);
    }

    public void Present()
    {
        if (vsync != Application.VSync)
        {
            vsync = Application.VSync;
            if (vsync) Raylib.SetWindowState(ConfigFlags.VSyncHint);
            else Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        }
        if (Clock >= nextLookAtMonitor)
        {
            // The window may have been moved to another one.
            nextLookAtMonitor = Clock + SecondsBetweenLooksAtMonitor;
            // The rate is 0 without vertical sync or a monitor.
            RefreshRate = vsync && Raylib.GetMonitorCount() > 0 ? Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) : 0;
        }
        Raylib.SwapScreenBuffer();
    }

    public void WaitUntil(double clock)
    {
        while (true)
        {
            var left = clock - Clock;
            if (left <= 0) return;
            // With focus, the wait is cut into sleeps of about 2 ms with a poll after each,
            // because a press and release between two polls can be lost. Without focus, it sleeps
            // for the whole rest and polls once.
            Thread.Sleep(TimeSpan.FromSeconds(IsFocused ? Math.Min(left, SecondsBetweenPolls) : left));
            input.Poll();
        }
    }

    public void Dispose()
    {
        sound?.Dispose();
        device.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Makes the window as large as suits the screen, and puts it into the middle.</summary>
    static void FitScreen(int width, int height, float share)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var screen = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (screen.X <= 0 || screen.Y <= 0) return;
        // The smaller ratio keeps the proportions: 1280 by 720 with a share of 0.5 on a screen of
        // 1920 by 1200 has ratios 1.5 and 1.67, which gives 960 by 540 with its corner 480 right
        // and 330 down.
        var size = new Vector2(width, height) * share * Math.Min(screen.X / width, screen.Y / height);
        var corner = Raylib.GetMonitorPosition(monitor) + (screen - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    static float ReadDpi()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
        // 1920 pixels across 508 mm, or 20 inches, give 96. A monitor that reports no width gives
        // 0.
        return millimetres <= 0 ? 0 : Raylib.GetMonitorWidth(monitor) / (millimetres / 25.4f);
    }
}
