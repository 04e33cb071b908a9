namespace Engine;

/// <summary>What the loop needs of a window, or of its stand-in when there is none.</summary>
internal interface IBackEnd : IDisposable
{
    int Width { get; }
    int Height { get; }
    float Dpi { get; }
    bool IsMinimized { get; }
    bool IsFocused { get; }
    bool IsFullScreen { get; set; }
    string Title { get; set; }
    bool WantsToClose { get; }
    IDrawDevice Device { get; }

    /// <summary>How often a second the monitor shows a new picture; 0 where drawing does not wait for it.</summary>
    int RefreshRate { get; }

    /// <summary>The seconds on a steady clock.</summary>
    double Clock { get; }

    void Resize(int width, int height);

    /// <summary>Adds everything that the person did since the last call.</summary>
    void TakeInput(List<InputEvent> events);
    void Present();

    /// <summary>Waits for the time of the next frame, and listens to input meanwhile.</summary>
    void WaitUntil(double clock);
}
