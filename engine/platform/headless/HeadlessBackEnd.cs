namespace Engine;

/// <summary>Stands in for the window in runs without one: a screen that only has a size, no sound, and a clock that steps move.</summary>
internal sealed class HeadlessBackEnd(int width, int height) : IBackEnd
{
    public int Width { get; set; } = width;
    public int Height { get; set; } = height;
    public float Dpi => 0;
    public bool IsMinimized { get; set; }
    public bool IsFocused { get; set; } = true;
    public bool IsFullScreen { get; set; }
    public string Title { get; set; } = "";
    public bool WantsToClose { get; set; }
    public IDrawDevice Device { get; } = new HeadlessDevice();
    public int RefreshRate { get; set; }
    public double Clock => Time.Clock;

    public void Resize(int newWidth, int newHeight) => (Width, Height) = (newWidth, newHeight);

    public void TakeInput(List<InputEvent> events) { }
    public void Present() { }
    public void WaitUntil(double clock) { }
    public void Dispose() { }
}
