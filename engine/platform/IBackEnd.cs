namespace Engine;

/// <summary>What the loop needs of a window, or of the lack of one.</summary>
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

    /// <summary>Seconds on a steady clock.</summary>
    double Clock { get; }

    void Resize(int width, int height);

    /// <summary>Hands over what the person did since the last call.</summary>
    void TakeInput(List<InputEvent> events);
    void Present();

    /// <summary>Waits for the moment of the next frame; input is polled meanwhile.</summary>
    void WaitUntil(double clock);
}
