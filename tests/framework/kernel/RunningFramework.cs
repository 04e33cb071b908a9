namespace Quorin.Tests;

/// <summary>Base class of tests that run the framework without a scene or window. Records what the console says.</summary>
/// <remarks>Tests cause errors on purpose and find them in <see cref="Lines"/>; only assertions that were caught make them fail.</remarks>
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
