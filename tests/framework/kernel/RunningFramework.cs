namespace Quorin.Tests;

/// <summary>The framework without scene or window, for one test; keeps what the console says.</summary>
/// <remarks>These tests provoke errors and read them in <see cref="Lines"/>; only a swallowed assertion fails them at the end.</remarks>
public class RunningFramework : IDisposable
{
    readonly Complaints complaints = new();

    public List<string> Lines { get; } = [];

    public RunningFramework()
    {
        EngineConsole.LineWritten += Keep;
        complaints.Allow("");
        GameSystem.Initialize();
    }

    public virtual void Dispose()
    {
        EngineConsole.LineWritten -= Keep;
        GC.SuppressFinalize(this);
        complaints.End(GameSystem.Cleanup);
    }

    void Keep(string text, string stackTrace, LineKind kind)
    {
        lock (Lines) Lines.Add(text);
    }
}
