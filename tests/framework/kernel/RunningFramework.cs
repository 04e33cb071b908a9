namespace Quorin.Tests;

/// <summary>The framework without scene or window, for one test; keeps what the console says.</summary>
public class RunningFramework : IDisposable
{
    public List<string> Lines { get; } = [];

    public RunningFramework()
    {
        EngineConsole.LineWritten += Keep;
        GameSystem.Initialize();
    }

    public virtual void Dispose()
    {
        GameSystem.Cleanup();
        EngineConsole.LineWritten -= Keep;
        GC.SuppressFinalize(this);
    }

    void Keep(string text, string stackTrace, LineKind kind) => Lines.Add(text);
}
