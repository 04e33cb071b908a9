namespace Engine;

/// <summary>Owns the loop: opens the back end, runs frames, ends everything in order.</summary>
public sealed class EngineHost : IDisposable
{
    public EngineHost(HostOptions options) => throw new NotImplementedException();

    public void LoadFirstScene(string name) => throw new NotImplementedException();

    /// <summary>Runs until the game quits and gives the exit code.</summary>
    public int Run() => throw new NotImplementedException();

    /// <summary>One frame by hand, headless.</summary>
    public void Step(float seconds = 1f / 60) => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
